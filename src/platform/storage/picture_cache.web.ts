import type { PictureCache } from './picture_cache_types';

/** The browser looks after its own cache. */
export const pictureCache: PictureCache = { touch() {} };
