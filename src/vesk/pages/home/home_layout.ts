import { w } from '@/platform/screen';

/** Sizes and colours that the parts of the home page share. */
export const homeLayout = {
  background: '#F5F6F7',
  get margin() {
    return w(12);
  },
  get gap() {
    return w(8);
  },
  /** Corner radius of banners, products and cases. */
  get fillet() {
    return w(8);
  },
};
