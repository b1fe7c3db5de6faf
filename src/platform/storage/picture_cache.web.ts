import type { PictureCache } from './picture_cache_types';

/** Browsers manage their cache themselves. */
export const pictureCache: PictureCache = { touch() {} };
