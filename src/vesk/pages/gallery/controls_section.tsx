import type { GallerySection } from './gallery_section';

export const controlsSection: GallerySection = { title: 'Controls', samples: [] };
