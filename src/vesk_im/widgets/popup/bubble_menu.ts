import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import type { PopupSizes } from '@/vesk_base/widgets/popup/popup_layout';
import { PopupMenu } from '@/vesk_base/widgets/popup/popup_menu';

interface Options<T> {
  items: readonly { title: string; userInfo: T }[];
  onClickMenu: (userInfo: T) => void;
  onDismiss?: () => void;
}

const MOST_COLUMNS = 4;

const bubbleMenuSizes = (): PopupSizes => ({
  item: { width: w(58), height: w(32) },
  arrowWidth: w(15),
  rightMargin: w(10),
  // The app bar, and a little more.
  headroom: w(44 + 20),
});

/** The dark menu of texts that a long press opens on a message. */
export const createBubbleMenu = <T>({ items, onClickMenu, onDismiss }: Options<T>) =>
  new PopupMenu({
    items: items.map(it => ({ ...it, textStyle: { color: AppColors.white, fontSize: sp(11) } })),
    onClickMenu: item => onClickMenu(item.userInfo),
    onDismiss,
    columns: Math.min(items.length, MOST_COLUMNS),
    sizes: bubbleMenuSizes(),
    backgroundColor: AppColors.grey33,
    barrierColor: 'transparent',
    highlightColor: 'transparent',
  });
