import { TextEditingController } from './text_editing_controller';

/** Creates a controller from a text in which "|" is the caret, or two "|" enclose the selection. */
function controllerAt(marked: string) {
  const [before = '', selected, after] = marked.split('|');
  const controller = new TextEditingController(marked.replaceAll('|', ''));
  const end = after === undefined ? before.length : before.length + selected!.length;
  if (marked.includes('|')) controller.select(before.length, end);
  return controller;
}
const marked = ({ text, selection }: TextEditingController) =>
  `${text.slice(0, selection.baseOffset)}|${text.slice(selection.baseOffset)}`;

test.each([
  ['好[微笑]|的', '好|的'],
  ['好[abc]|', '好|'],
  ['👍🏠|', '👍|'],
  ['好👨‍👩‍👧|', '好|'],
  ['ab|cd|e', 'ab|e'],
  ['a[微|笑]b|c', 'a|c'],
  ['|ab', '|ab'],
  ['ab', 'a|'],
])('backspace changes %s to %s', (before, after) => {
  const controller = controllerAt(before);
  controller.deleteBackward();
  expect(marked(controller)).toBe(after);
});

test('inserts texts one after the other at the caret', () => {
  const controller = controllerAt('你|们|好');
  controller.insert('[微笑]');
  controller.insert('[OK]');
  expect(marked(controller)).toBe('你[微笑][OK]|好');
});

test('keeps the text in brackets when the user types into it', () => {
  const controller = controllerAt('[ac]');
  controller.acceptEdit('[abc]', 3);
  expect(marked(controller)).toBe('[ab|c]');
});
