import { Platform, type View } from 'react-native';

import { clipboard } from '@/platform/device/clipboard';
import { ValueNotifier } from '@/platform/emitter';
import { showOverPage } from '@/vesk_base/router/page_overlay';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import type { Rect } from '@/vesk_base/widgets/popup/popup_layout';
import type { ScrollWatcher } from '@/vesk_base/widgets/scroll_watcher';

import { MessagePopMenuType } from '../../../config/vesk_im_config';
import type { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { createBubbleMenu } from '../../../widgets/popup/bubble_menu';
import { lettersOf } from '../../../widgets/special_text/letters';
import { type TextRange, TextSelectionLayer } from '../../../widgets/special_text/text_selection_layer';
import { generateOwnerPopMenuList, type MessagePopMenuTapUtil } from './message_pop_menu_tap_util';

const TITLES: Partial<Record<MessagePopMenuType, string>> = {
  [MessagePopMenuType.withdraw]: '撤回',
  [MessagePopMenuType.delete]: '删除',
};

const itemsOf = (types: MessagePopMenuType[]) =>
  types.flatMap(type => (TITLES[type] ? [{ title: TITLES[type], userInfo: type }] : []));

interface ShownText {
  text: string;
  /** The text before it was shortened for display. */
  whole: string;
  place: View;
  lineHeight: number;
  /** Bounds of each character and emoji, relative to `place`. */
  boxes: Rect[];
}

/** The menu that a long press on a message opens. A chat shows one at a time. */
export class MessagePopMenu {
  /** The message whose text is selected. */
  readonly selected = new ValueNotifier<ChatMessageEntity | null>(null);
  /** The selected part of that text. */
  readonly range = new ValueNotifier<TextRange>([0, 0]);
  private open: { entry: ChatMessageEntity; close: () => void } | null = null;

  constructor(private readonly tapUtil: MessagePopMenuTapUtil) {}

  /** Opens the menu of a picture, voice message or file, unless it would be empty. */
  showMenu(entry: ChatMessageEntity, menuTypes: MessagePopMenuType[], bubble: View) {
    this.menuDismiss();
    const items = itemsOf(menuTypes);
    if (!items.length) return;
    const menu = createBubbleMenu({ items, onClickMenu: type => this.tapUtil.menuTap(entry, type) });
    this.open = { entry, close: () => menu.dismiss() };
    menu.show(bubble);
  }

  /** Selects a whole text and opens its menu. The user can then change the selection. */
  selectTextAndShowToolbar(entry: ChatMessageEntity, { text, whole, place, lineHeight, boxes }: ShownText) {
    this.menuDismiss();
    const items = itemsOf(generateOwnerPopMenuList(entry.messageEntity));
    if (!text && !items.length) return;
    const dismiss = () => this.menuDismiss();
    const closing = (title: string, action: () => void) => ({
      title,
      onTap() {
        action();
        dismiss();
      },
    });
    const selectAll = () => void (this.range.value = [0, text.length]);
    const entriesFor = ([start, end]: TextRange) => {
      const isPart = end - start < text.length;
      return [
        ...(text ? [closing('复制', () => copy(isPart ? text.slice(start, end) : whole))] : []),
        // Not on iOS, where menus offer "select all" only while nothing is selected.
        ...(isPart && Platform.OS !== 'ios' ? [{ title: '全选', onTap: selectAll }] : []),
        ...items.map(({ title, userInfo }) => closing(title, () => this.tapUtil.menuTap(entry, userInfo))),
      ];
    };
    selectAll();
    this.selected.value = entry;
    const layer = { place, lineHeight, entriesFor, letters: lettersOf(text, boxes), range: this.range };
    this.open = {
      entry,
      close: showOverPage(() => <TextSelectionLayer {...layer} />, dismiss),
    };
  }

  /**
   * When the list scrolls, closes a menu that would not move with its message. The menu of a selected text moves with
   * it and stays open: each new message triggers scroll events, even if nothing moves on the screen.
   */
  follow(list: ScrollWatcher) {
    return list.addListener(() => {
      if (list.isScrolling && !this.selected.value) this.menuDismiss();
    });
  }

  /** Closes the menu; if `entry` is given, only the menu of that message. */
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
