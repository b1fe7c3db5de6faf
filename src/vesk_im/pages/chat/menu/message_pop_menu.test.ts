/*
 * Checks how scrolling affects the two kinds of message menu. One `MessagePopMenu` follows a list
 * while a text selection and then a bubble menu are open, and a faked scroll event plays the part
 * of a new message.
 */
import type { View } from 'react-native';

import { MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { ScrollWatcher } from '@/vesk_base/widgets/scroll_watcher';

import { MessagePopMenuType } from '../../../config/vesk_im_config';
import { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { MessagePopMenu } from './message_pop_menu';
import { MessagePopMenuTapUtil } from './message_pop_menu_tap_util';

const mockDismiss = jest.fn();
// Jest moves this call above the imports and lets its factory use only outer variables whose names
// start with `mock`.
jest.mock('../../../widgets/popup/bubble_menu', () => ({
  createBubbleMenu: () => ({ show() {}, dismiss: () => mockDismiss() }),
}));

test('a new message closes an open menu, but keeps a text selection', () => {
  const menu = new MessagePopMenu(new MessagePopMenuTapUtil(jest.fn(), jest.fn()));
  const list = new ScrollWatcher();
  const stop = menu.follow(list);
  const messageEntity = MessageEntity.fromJson({ self: true, status: MessageStatusEnum.SendSucc });
  const entry = new ChatMessageEntity({ messageEntity });
  const place = {} as View;
  const moveList = () => list.props.onScroll({ nativeEvent: { contentOffset: { x: 0, y: 72 } } } as never);

  const text = '江南路8号';
  menu.selectTextAndShowToolbar(entry, { text, whole: text, place, lineHeight: 22, boxes: [] });
  moveList();
  expect(menu.selected.value).toBe(entry);

  menu.showMenu(entry, [MessagePopMenuType.withdraw], place);
  // Opening this menu closed the text selection through its own overlay, so the bubble menu's
  // dismiss count still starts at zero.
  expect(mockDismiss).not.toHaveBeenCalled();
  moveList();
  expect(mockDismiss).toHaveBeenCalledTimes(1);
  stop();
  list.dispose();
});
