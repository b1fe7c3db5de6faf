import { Profiler } from 'react';
import { DeviceEventEmitter, Platform, TextInput } from 'react-native';
import { create } from 'react-test-renderer';

import { keyboard } from '@/platform/input/keyboard';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';
import { CusMsgCommentAndReplyEntity } from '@/vesk_im/entity/chat/custom_message_entities';
import { ChatCommentAndReplyViewModel } from '@/vesk_im/pages/notices/comments/chat_comment_and_reply_view_model';
import { ReplyBox } from '@/vesk_im/pages/notices/comments/reply_box';
import { ChatFunctionNotifier } from '@/vesk_im/view_model/chat_function_notifier';
import { SpecialTextField } from '@/vesk_im/widgets/special_text/special_text_field';
import { TextEditingController } from '@/vesk_im/widgets/special_text/text_editing_controller';

import { until } from './until';

/** What the system tells of a keyboard that opens and closes. An iPhone's measures follow only at the "did" events. */
const KEYBOARD_EVENTS = {
  ios: ['keyboardWillShow', 'keyboardDidShow', 'keyboardWillHide', 'keyboardDidHide'],
  android: ['keyboardDidShow', 'keyboardDidHide'],
}[Platform.OS as 'ios' | 'android'];

test("the room below a chat's input follows the keyboard", () => {
  const notifier = new ChatFunctionNotifier(new TextEditingController(), () => {});
  const rooms: number[] = [];
  const stop = keyboard.listen(() => {
    notifier.didChangeMetrics();
    rooms.push(notifier.keyboardHeight);
  });
  const endCoordinates = { screenX: 0, screenY: 476, width: 375, height: 336 };
  for (const it of KEYBOARD_EVENTS)
    DeviceEventEmitter.emit(it, { duration: 250, easing: 'keyboard', endCoordinates });
  stop();
  notifier.dispose();
  expect(rooms).toEqual([expect.any(Number), 0]);
  expect(rooms[0]).toBeGreaterThanOrEqual(336);
});

const onAndroid = Platform.OS === 'android' ? test : test.skip;

onAndroid('a field that goes with the keyboard stays when that floats', () => {
  const listener = jest.fn();
  const stop = keyboard.listen(listener);
  // Its height less that of the navigation bar (ReactRootView.java, checkForKeyboardEvents).
  const endCoordinates = { screenX: 0, screenY: 800, width: 375, height: -24 };
  DeviceEventEmitter.emit('keyboardDidShow', { duration: 0, easing: 'keyboard', endCoordinates });
  stop();
  expect([keyboard.height, listener.mock.calls]).toEqual([0, []]);
});

test('an emoji goes where the caret is after typing', async () => {
  const controller = new TextEditingController();
  const page = create(<SpecialTextField controller={controller} placeholder="" style={{ fontSize: 14 }} />);
  await until(() => page.toJSON(), 'the field');
  const field = () => page.root.findByType(TextInput).props;
  field().onFocus();
  for (const text of ['你', '你好', '你好啊']) {
    // One press of a key: both events come before React draws anew (EventQueueProcessor.cpp).
    const { onChangeText, onSelectionChange } = field();
    onChangeText(text);
    onSelectionChange({ nativeEvent: { selection: { start: text.length, end: text.length } } });
    await until(() => field().value === text, 'the text');
  }
  controller.insert('[微笑]');
  expect(controller.text).toBe('你好啊[微笑]');
  page.unmount();
});

const onIphone = Platform.OS === 'ios' ? test : test.skip;

onIphone("a chat's keyboard has its key that sends, also after a live room's", async () => {
  // Its view becomes the chat's. Of one line and of several it is another one inside, which starts without a key
  // (RCTTextInputUtils.mm, RCTCopyBackedTextInput) and is told only what differs (RCTTextInputComponentView.mm).
  let former: unknown[] = [false, 'send'];
  let key: unknown;
  const draw = () => {
    const { multiline, returnKeyType } = page.root.findByType(TextInput).props;
    if (multiline !== former[0]) key = 'default';
    if (returnKeyType !== former[1]) key = returnKeyType;
    former = [multiline, returnKeyType];
  };
  const page = create(
    <Profiler id="field" onRender={draw}>
      <SpecialTextField
        controller={new TextEditingController()}
        placeholder=""
        style={{ fontSize: 14 }}
        onSubmit={() => {}}
      />
    </Profiler>,
  );
  await until(() => key === 'send', 'the key');
  page.unmount();
});

test.each([
  // Android's TextView.java shows a line break there as a blank, but keeps it in the text.
  { what: 'a text is pasted into one line', text: '中山路\n1号\n', heard: '中山路1号' },
  {
    what: 'a text is pasted into several lines',
    multiline: true,
    text: '中山路\n1号\n',
    heard: '中山路\n1号\n',
  },
  { what: 'a word is spelled and not chosen yet', text: 'K\u2006T\u2006V', heard: 'KTV' },
])('$what', async ({ multiline, text, heard }) => {
  const onChangeText = jest.fn();
  const page = create(<FormattedTextInput multiline={multiline} value="" onChangeText={onChangeText} />);
  await until(() => page.toJSON(), 'the field');
  page.root.findByType(TextInput).props.onChange({ nativeEvent: { text } });
  expect(onChangeText).toHaveBeenCalledWith(heard);
  page.unmount();
});

test('a reply stays open while one keyboard gives way to another', async () => {
  const model = new ChatCommentAndReplyViewModel({ showName: '', conversationId: '' });
  model.openReply(new CusMsgCommentAndReplyEntity());
  const page = create(<ReplyBox model={model} />);
  await until(() => page.toJSON(), 'the reply');
  await until(() => {
    page.root.findByType(TextInput).props.onChangeText(`谢谢${Math.random()}`);
    return model.draft;
  }, 'the draft');
  const endCoordinates = { screenX: 0, screenY: 476, width: 375, height: 336 };
  for (const it of KEYBOARD_EVENTS)
    DeviceEventEmitter.emit(it, { duration: 250, easing: 'keyboard', endCoordinates });
  expect(model.keyboardEnabled).toBe(true);
  page.unmount();
  model.dispose();
});
