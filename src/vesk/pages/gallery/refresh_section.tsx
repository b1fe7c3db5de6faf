import type { GallerySection } from './gallery_section';

export const refreshSection: GallerySection = { title: 'Refresh', samples: [] };
