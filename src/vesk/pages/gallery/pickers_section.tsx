import type { GallerySection } from './gallery_section';

export const pickersSection: GallerySection = { title: 'Pickers', samples: [] };
