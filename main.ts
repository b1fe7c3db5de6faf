import { openDevAddress } from '@/vesk/app/dev_address';
import { galleryRoutes } from '@/vesk/pages/gallery/gallery_page';
import { VeskRouter } from '@/vesk_base/router/vesk_router';

/** Everything behind the first page, in one chunk that loads while the first page stands. */
export function start() {
  if (process.env.EXPO_PUBLIC_DEV === '1') {
    VeskRouter.define(galleryRoutes);
    void openDevAddress();
  }
}
