import { saveToDownloads } from '../storage/save_to_downloads.web';
import type { Gallery } from './gallery_types';

/** Browsers have no photo library, so the image is saved as a download. */
export const gallery: Gallery = {
  async save(address) {
    const response = await fetch(address, { credentials: 'omit' });
    const picture = await response.blob();
    if (!response.ok || !picture.type.startsWith('image/'))
      throw new Error(`No picture at this address: ${response.status}`);

    const name = new URL(address, location.href).pathname.split('/').pop() || 'picture';
    saveToDownloads(picture, name);
    return { isSuccess: true, filePath: name };
  },
};
