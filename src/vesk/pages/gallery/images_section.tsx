import type { GallerySection } from './gallery_section';

export const imagesSection: GallerySection = { title: 'Images', samples: [] };
