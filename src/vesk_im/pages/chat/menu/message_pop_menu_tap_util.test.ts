/*
 * Checks when a user's own message can be withdrawn or deleted, both when the menu is built and
 * when an item is tapped. Fake timers fix the phone's time at `NOW`, and each message gets its age
 * from its timestamp.
 */
import { MessageEntity, MessageStatusEnum as Status } from '@/easy_im/entity/message_entity';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { MessagePopMenuType as Type } from '../../../config/vesk_im_config';
import { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { compareClocks } from '../../../utils/im/service_clock';
import { generateOwnerPopMenuList, MessagePopMenuTapUtil } from './message_pop_menu_tap_util';

const NOW = 1_800_000_000;
const sent = (more: object) =>
  MessageEntity.fromJson({ self: true, status: Status.SendSucc, timestamp: NOW, ...more });

beforeEach(() => jest.useFakeTimers({ now: NOW * 1000 }));
afterEach(() => jest.useRealTimers());

// Exactly 120 seconds still allows a withdrawal, 121 do not. A missing timestamp counts as 0 and
// is therefore too old.
test.each([
  [{ timestamp: NOW - 120 }, [Type.withdraw]],
  [{ timestamp: NOW - 121 }, []],
  [{ timestamp: null }, []],
  [{ status: Status.Sending }, []],
  [{ status: Status.SendFail }, [Type.delete]],
  [{ self: false }, []],
])('the menu of a message with %j offers %j', (more, types) => {
  expect(generateOwnerPopMenuList(sent(more))).toEqual(types);
});

test('a phone whose clock is ahead can still withdraw a message for two minutes', () => {
  const arrived = sent({ timestamp: NOW - 300 });
  // The phone says `NOW` while the server says 300 seconds less, so the message is new by the
  // server's clock.
  compareClocks(sent({ status: Status.Sending }), arrived);
  expect(generateOwnerPopMenuList(arrived)).toEqual([Type.withdraw]);
  jest.advanceTimersByTime(121_000);
  expect(generateOwnerPopMenuList(arrived)).toEqual([]);
  // Equal times remove the difference again, which would otherwise carry over into the next test.
  compareClocks(sent({}), sent({}));
});

test('a menu that stays open past the time limit no longer withdraws the message', () => {
  const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
  const withdraw = jest.fn();
  const entry = new ChatMessageEntity({ messageEntity: sent({}) });
  jest.advanceTimersByTime(121_000);
  new MessagePopMenuTapUtil(withdraw, jest.fn()).menuTap(entry, Type.withdraw);
  expect(withdraw).not.toHaveBeenCalled();
  expect(toast).toHaveBeenCalledWith('已超出2分钟，不能撤回');
});
