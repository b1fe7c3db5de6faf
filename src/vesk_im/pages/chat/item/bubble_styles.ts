import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { imContext } from '../../../im_context';

/** Size limits of messages, in units of the design frame. */
export const ITEM_LIMITS = {
  fileMinHeight: 60,
  imageVideoMaxHeight: 140,
  imageVideoMaxWidth: 140,
  textMaxWidth: 248,
};

/** The sharp corner points to the sender's avatar. */
export const bubbleRadius = (isOwn: boolean) => (isOwn ? styles.ownCorners : styles.otherCorners);

export const bubbleMargin = (isOwn: boolean) => (isOwn ? styles.ownMargin : styles.otherMargin);

/** Styles of a text's bubble. */
export const bubbleBox = (isOwn: boolean) => [
  styles.box,
  bubbleRadius(isOwn),
  bubbleMargin(isOwn),
  isOwn ? styles.own : styles.other,
];

const styles = scaledStyles(() => ({
  box: {
    flexShrink: 1,
    maxWidth: w(ITEM_LIMITS.textMaxWidth),
    paddingHorizontal: w(12),
    paddingVertical: w(8),
  },
  ownMargin: { marginTop: w(1) },
  otherMargin: { marginTop: w(4) },
  own: { backgroundColor: imContext.primaryColor },
  other: { backgroundColor: AppColors.white },
  ownCorners: { borderRadius: w(8), borderTopRightRadius: w(2) },
  otherCorners: { borderRadius: w(8), borderTopLeftRadius: w(2) },
}));
