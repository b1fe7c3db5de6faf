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

/** The events of a keyboard that opens and closes. On iOS `Keyboard.metrics()` changes only with the "did" events. */
const KEYBOARD_EVENTS = {
  ios: ['keyboardWillShow', 'keyboardDidShow', 'keyboardWillHide', 'keyboardDidHide'],
  android: ['keyboardDidShow', 'keyboardDidHide'],
}[Platform.OS as 'ios' | 'android'];

test("sets the space below a chat's input to the keyboard's height", () => {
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

onAndroid('ignores a floating keyboard', () => {
  const listener = jest.fn();
  const stop = keyboard.listen(listener);
  // For a floating keyboard Android reports 0 minus the height of the navigation bar: ReactRootView.java,
  // checkForKeyboardEvents.
  const endCoordinates = { screenX: 0, screenY: 800, width: 375, height: -24 };
  DeviceEventEmitter.emit('keyboardDidShow', { duration: 0, easing: 'keyboard', endCoordinates });
  stop();
  expect([keyboard.height, listener.mock.calls]).toEqual([0, []]);
});

test('inserts an emoji at the caret after typing', async () => {
  const controller = new TextEditingController();
  const page = create(<SpecialTextField controller={controller} placeholder="" style={{ fontSize: 14 }} />);
  await until(() => page.toJSON(), 'the field');
  const field = () => page.root.findByType(TextInput).props;
  field().onFocus();
  for (const text of ['你', '你好', '你好啊']) {
    // A key press fires both events before React renders again: EventQueueProcessor.cpp.
    const { onChangeText, onSelectionChange } = field();
    onChangeText(text);
    onSelectionChange({ nativeEvent: { selection: { start: text.length, end: text.length } } });
    await until(() => field().value === text, 'the text');
  }
  controller.insert('[微笑]');
  expect(controller.text).toBe('你好啊[微笑]');
  page.unmount();
});

onAndroid('inserts an emoji where the user has tapped, which Android reports before the focus', async () => {
  const controller = new TextEditingController('明天见');
  const page = create(<SpecialTextField controller={controller} placeholder="" style={{ fontSize: 14 }} />);
  await until(() => page.toJSON(), 'the field');
  const { onSelectionChange, onFocus } = page.root.findByType(TextInput).props;
  onSelectionChange({ nativeEvent: { selection: { start: 2, end: 2 } } });
  onFocus();
  controller.insert('[微笑]');
  expect(controller.text).toBe('明天[微笑]见');
  page.unmount();
});

test('puts the caret behind an emoji from the panel, for which the field has lost the focus', async () => {
  const setSelection = jest.spyOn(TextInput.prototype, 'setSelection');
  const controller = new TextEditingController('明天见');
  const page = create(<SpecialTextField controller={controller} placeholder="" style={{ fontSize: 14 }} />);
  await until(() => page.toJSON(), 'the field');
  controller.select(2);
  controller.insert('[微笑]');
  await until(() => page.root.findByType(TextInput).props.value === '明天🙂见', 'the emoji');
  expect(setSelection.mock.calls).toEqual([[4, 4]]);
  page.unmount();
});

const onIphone = Platform.OS === 'ios' ? test : test.skip;

onIphone("shows the keyboard's send key in a chat after the field of a live room", async () => {
  // React Native reuses the native view of the live room's field. Switching between one and several lines replaces the
  // text field inside (RCTTextInputUtils.mm, RCTCopyBackedTextInput), which then gets only the changed properties
  // (RCTTextInputComponentView.mm), and so may lose its return key.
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
  // Android displays a line break in a single-line field as a space, but keeps it in the text: TextView.java.
  {
    what: 'removes the line breaks of a text that is pasted into a single-line field',
    text: '中山路\n1号\n',
    heard: '中山路1号',
  },
  {
    what: 'keeps the line breaks of a text that is pasted into a multi-line field',
    multiline: true,
    text: '中山路\n1号\n',
    heard: '中山路\n1号\n',
  },
  {
    what: 'removes the thin spaces that a Chinese keyboard inserts while the user composes',
    text: 'K\u2006T\u2006V',
    heard: 'KTV',
  },
])('$what', async ({ multiline, text, heard }) => {
  const onChangeText = jest.fn();
  const page = create(<FormattedTextInput multiline={multiline} value="" onChangeText={onChangeText} />);
  await until(() => page.toJSON(), 'the field');
  page.root.findByType(TextInput).props.onChange({ nativeEvent: { text } });
  expect(onChangeText).toHaveBeenCalledWith(heard);
  page.unmount();
});

test('keeps the reply field open while the user switches keyboards', async () => {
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
