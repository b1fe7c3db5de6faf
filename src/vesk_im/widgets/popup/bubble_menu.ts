import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import type { PopupSizes } from '@/vesk_base/widgets/popup/popup_layout';
import { PopupMenu } from '@/vesk_base/widgets/popup/popup_menu';

interface Options<T> {
  items: readonly { title: string; userInfo: T }[];
  onClickMenu: (userInfo: T) => void;
  onDismiss?: () => void;
}

const MAX_COLUMNS = 4;

const bubbleMenuSizes = (): PopupSizes => ({
  item: { width: w(58), height: w(32) },
  arrowWidth: w(15),
  rightMargin: w(10),
  // The height of the app bar, and some space below it.
  headroom: w(44 + 20),
});

/** The dark menu that a long press on a message opens. */
export const createBubbleMenu = <T>({ items, onClickMenu, onDismiss }: Options<T>) =>
  new PopupMenu({
    items: items.map(it => ({ ...it, textStyle: { color: AppColors.white, fontSize: sp(11) } })),
    onClickMenu: item => onClickMenu(item.userInfo),
    onDismiss,
    columns: Math.min(items.length, MAX_COLUMNS),
    sizes: bubbleMenuSizes(),
    backgroundColor: AppColors.grey33,
    barrierColor: 'transparent',
    highlightColor: 'transparent',
  });
