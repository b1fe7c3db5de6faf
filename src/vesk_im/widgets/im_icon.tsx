import { w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';

/** One of the module's square pictures; `size` is a length of the design frame. */
export const ImIcon = ({ name, size }: { name: string; size: number }) =>
  ImageUtil.loadAssetImage(name, { width: w(size), height: w(size), package: 'vesk_im' });
