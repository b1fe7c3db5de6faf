import { keyboard } from '@/platform/input/keyboard';
import { screen } from '@/platform/screen';
import { SpUtil } from '@/vesk_base/utils/sp_util';

import { TextEditingController } from '../widgets/special_text/text_editing_controller';
import { ChatFunctionNotifier } from './chat_function_notifier';

let height = 0;
jest.spyOn(screen, 'width', 'get').mockReturnValue(375);
jest.spyOn(keyboard, 'height', 'get').mockImplementation(() => height);

function setUp() {
  const text = new TextEditingController();
  text.attach({
    focus: () => text.changeFocus(true),
    blur: () => text.changeFocus(false),
    showSelection() {},
  });
  const bar = new ChatFunctionNotifier(text, () => {});
  const heard = jest.fn();
  bar.addListener(heard);
  const keyboardIs = (value: number) => {
    height = value;
    bar.didChangeMetrics();
  };
  return { text, bar, heard, keyboardIs };
}

beforeAll(() => SpUtil.getInstance());
beforeEach(() => {
  jest.useFakeTimers();
  height = 0;
});

test('opens a panel after the keyboard has closed, and closes it after the keyboard has opened', () => {
  const { bar, heard, keyboardIs, text } = setUp();
  text.requestFocus();
  text.select(3);
  keyboardIs(300);
  heard.mockClear();

  bar.changeTextOrEmoji();
  expect([bar.showEmoji, bar.lastCursorOffset, text.hasFocus, heard.mock.calls.length]).toEqual([
    true,
    3,
    false,
    0,
  ]);
  keyboardIs(5);
  expect([bar.keyboardHeight, bar.emojiOpening, heard.mock.calls.length]).toEqual([0, false, 1]);

  bar.changeTextOrEmoji();
  expect([bar.emojiPanelHeight, heard.mock.calls.length]).toEqual([266, 1]);
  // A keyboard that is lower than the panel closes it, too.
  keyboardIs(100);
  expect([bar.emojiPanelHeight, bar.emojiToKeyboard, heard.mock.calls.length]).toEqual([0, false, 2]);
});

test.each([
  ['without a focus', false],
  ['after a new focus, for which Android reports no caret that has not moved', true],
])('the emoji panel still knows the caret %s', (_, isFocused) => {
  const { bar, text } = setUp();
  text.requestFocus();
  text.select(3);
  text.unfocus();
  if (isFocused) text.requestFocus();
  bar.changeTextOrEmoji();
  expect(bar.lastCursorOffset).toBe(3);
});

/** Taps one after the other, and what is open below the input row after each of them. */
const TAPS = [
  ['more', 'more panel'],
  ['more', 'keyboard'],
  ['more', 'more panel'],
  ['text', 'keyboard'],
  ['emoji', 'emoji panel'],
  ['text', 'keyboard'],
  ['list', ''],
  ['emoji', 'emoji panel'],
  ['emoji', 'keyboard'],
  ['emoji', 'emoji panel'],
  ['more', 'more panel'],
  ['emoji', 'emoji panel'],
  ['list', ''],
  ['more', 'more panel'],
  ['text', 'keyboard'],
] as const;

test.each([
  ['iOS, which reports the keyboard first', true],
  ['Android, which reports the focus first', false],
])('opens either a panel or the keyboard, on %s', (_, isKeyboardFirst) => {
  const { text, bar, keyboardIs } = setUp();
  const reports: (() => void)[] = [];
  const focus = (has: boolean) => {
    if (has === text.hasFocus) return;
    const both = [() => text.changeFocus(has), () => keyboardIs(has ? 300 : 0)];
    reports.push(...(isKeyboardFirst ? both.reverse() : both));
  };
  text.attach({ focus: () => focus(true), blur: () => focus(false), showSelection() {} });
  let open = '';
  bar.addListener(() => {
    const { showEmoji, showMore, keyboardHeight } = bar;
    open = [showEmoji && 'emoji panel', showMore && 'more panel', keyboardHeight && 'keyboard']
      .filter(Boolean)
      .join();
  });
  const tap = {
    emoji: () => bar.changeTextOrEmoji(),
    more: () => bar.changeMore(),
    list: () => bar.closeBottom(),
    text: () => {
      bar.onTextFiledTap();
      focus(true);
    },
  };
  const seen = TAPS.map(([what]) => {
    tap[what]();
    for (const report of reports.splice(0)) report();
    jest.advanceTimersByTime(1000);
    return [what, open];
  });
  expect(seen).toEqual(TAPS);
});

test('closes the panel without waiting for a keyboard on the screen if the user has a hardware keyboard', () => {
  const { bar } = setUp();
  bar.changeMore();
  expect(bar.morePanelHeight).toBe(115);
  bar.changeMore();
  jest.advanceTimersByTime(500);
  expect([bar.morePanelHeight, bar.moreToKeyboard]).toEqual([0, false]);

  bar.changeTextOrEmoji();
  bar.onTextFiledTap();
  jest.advanceTimersByTime(500);
  expect(bar.showEmoji).toBe(false);
});

test.each(['changeTextOrEmoji', 'changeMore'] as const)(
  'shows the panel after three quick taps on its button (%s)',
  change => {
    const { bar } = setUp();
    for (let times = 0; times < 3; times++) bar[change]();
    jest.advanceTimersByTime(1000);
    expect([bar.showEmoji || bar.showMore, bar.emojiPanelHeight + bar.morePanelHeight]).toEqual([
      true,
      change === 'changeMore' ? 115 : 266,
    ]);
  },
);

test('stores the greatest height of the keyboard', () => {
  const { bar, keyboardIs } = setUp();
  keyboardIs(300);
  keyboardIs(280);
  expect([bar.savedKeyboardHeight, SpUtil.getDouble('KEYBOARD_HEIGHT')]).toEqual([300, 300]);
});

test('enables the send button only for a text that is not blank', () => {
  const { bar, text } = setUp();
  const canSend = (value: string) => {
    text.text = value;
    bar.updateSend();
    return bar.canSend;
  };
  expect([canSend('  '), canSend(' a ')]).toEqual([false, true]);
  bar.changeTextOrVoice();
  expect([bar.isVoice, bar.canSend]).toEqual([true, false]);
  bar.changeTextOrVoice();
  expect([bar.isVoice, bar.canSend]).toEqual([false, true]);
});

test('`closeBottom` returns whether the keyboard or a panel was open', () => {
  const { bar, heard, text, keyboardIs } = setUp();
  expect([bar.closeBottom(), heard.mock.calls.length]).toEqual([false, 0]);
  bar.changeMore();
  expect([bar.closeBottom(), bar.showMore]).toEqual([true, true]);
  jest.advanceTimersByTime(350);
  expect(bar.showMore).toBe(false);
  text.requestFocus();
  keyboardIs(300);
  expect([bar.closeBottom(), text.hasFocus]).toEqual([true, false]);
});
