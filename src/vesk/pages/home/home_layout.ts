import { w } from '@/platform/screen';

/** What the parts of the home page have in common. */
export const homeLayout = {
  background: '#F5F6F7',
  get margin() {
    return w(12);
  },
  get gap() {
    return w(8);
  },
  /** Of banners, products and cases. */
  get fillet() {
    return w(8);
  },
};
