/*
 * Checks the keyboard height derived from a faked visible viewport, and which elements lose the
 * focus. The height cases share that one fake, so each sets its height before firing an event.
 */
import { keyboard } from './keyboard.web';

/** Fakes `visualViewport`, the part of the window that the browser's bars and the keyboard leave free. */
const visible = Object.assign(new EventTarget(), { height: 0 });

beforeAll(() => Object.assign(window, { innerHeight: 800, visualViewport: visible }));

test.each([
  ['an open keyboard', 500, 300],
  ['a browser bar', 740, 0],
  ['an uncovered window', 800, 0],
])('with %s and %i of 800 pixels free, reports a keyboard height of %i', (_, height, covered) => {
  // With 500 free, 800 - 500 = 300 exceeds the minimum of 120. With 740, the 60 covered count as
  // 0.
  const listener = jest.fn();
  const stop = keyboard.listen(listener);
  visible.height = height;
  visible.dispatchEvent(new Event('resize'));
  stop();
  // Comes after `stop`, so a listener still attached would record a second call.
  visible.dispatchEvent(new Event('resize'));
  expect([keyboard.height, listener.mock.calls]).toEqual([covered, [[covered]]]);
});

test('dismiss() takes the focus from a text field, but not from a button', () => {
  document.body.innerHTML = '<input><button></button>';
  const [field, button] = [document.querySelector('input')!, document.querySelector('button')!];
  for (const [element, keeps] of [
    [field, false],
    [button, true],
  ] as const) {
    element.focus();
    keyboard.dismiss();
    expect(document.activeElement === element).toBe(keeps);
  }
});
