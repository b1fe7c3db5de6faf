import type { ReactNode } from 'react';

interface GallerySample {
  title: string;
  /** The control in one of its states. */
  build: () => ReactNode;
}

/** One page of the gallery. */
export interface GallerySection {
  title: string;
  samples: GallerySample[];
  /** For controls that need a whole page, such as lists; shown below the samples. */
  page?: () => ReactNode;
}
