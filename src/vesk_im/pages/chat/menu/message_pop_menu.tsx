import type { View } from 'react-native';

import { clipboard } from '@/platform/device/clipboard';
import { ValueNotifier } from '@/platform/emitter';
import { overlay } from '@/platform/view/overlay_host';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { MessagePopMenuType } from '@/vesk_im/config/vesk_im_config';
import type { ChatMessageEntity } from '@/vesk_im/entity/chat_message_entity';
import { createBubbleMenu } from '@/vesk_im/widgets/popup/bubble_menu';
import { SelectionToolbar } from '@/vesk_im/widgets/special_text/selection_toolbar';

import { generateOwnerPopMenuList, type MessagePopMenuTapUtil } from './message_pop_menu_tap_util';

const TITLES: Partial<Record<MessagePopMenuType, string>> = {
  [MessagePopMenuType.withdraw]: '撤回',
  [MessagePopMenuType.delete]: '删除',
};

const itemsOf = (types: MessagePopMenuType[]) =>
  types.flatMap(type => (TITLES[type] ? [{ title: TITLES[type], userInfo: type }] : []));

/** The menu that a long press opens on a message. A chat has one at a time. */
export class MessagePopMenu {
  /** The message whose text is selected. */
  readonly selected = new ValueNotifier<ChatMessageEntity | null>(null);
  private open: { entry: ChatMessageEntity; close: () => void } | null = null;

  constructor(private readonly tapUtil: MessagePopMenuTapUtil) {}

  /** For pictures, voices and files; nothing opens when there is nothing to choose. */
  showMenu(entry: ChatMessageEntity, menuTypes: MessagePopMenuType[], bubble: View) {
    this.menuDismiss();
    const items = itemsOf(menuTypes);
    if (!items.length) return;
    const menu = createBubbleMenu({ items, onClickMenu: type => this.tapUtil.menuTap(entry, type) });
    this.open = { entry, close: () => menu.dismiss() };
    menu.show(bubble);
  }

  /** Selects the whole of a text, which stands in `place` with lines of that height. */
  selectTextAndShowToolbar(entry: ChatMessageEntity, text: string, place: View, lineHeight: number) {
    this.menuDismiss();
    const entries = [
      ...(text ? [{ title: '复制', onTap: () => copy(text) }] : []),
      ...itemsOf(generateOwnerPopMenuList(entry.messageEntity)).map(({ title, userInfo }) => ({
        title,
        onTap: () => this.tapUtil.menuTap(entry, userInfo),
      })),
    ];
    if (!entries.length) return;
    const open = (this.open = { entry, close: () => {} });
    const dismiss = () => this.menuDismiss();
    this.selected.value = entry;
    place.measureInWindow((x, y, width, height) => {
      if (open !== this.open) return;
      const region = { x, y, width, height };
      open.close = overlay.insert(
        () => <SelectionToolbar {...{ entries, region, lineHeight }} onDone={dismiss} />,
        { onBack: dismiss },
      );
    });
  }

  /** With a message, only its own menu closes. */
  menuDismiss(entry = this.open?.entry) {
    if (!this.open || entry !== this.open.entry) return;
    this.open.close();
    this.open = null;
    this.selected.value = null;
  }
}

function copy(text: string) {
  ToastUtil.show('已复制');
  clipboard.copy(text).catch(() => ToastUtil.showNegativeToast('复制失败'));
}
