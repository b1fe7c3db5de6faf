import { clipboard } from '@/platform/device/clipboard';

import { fieldMenuEntries } from './field_menu';
import { TextEditingController } from './text_editing_controller';

function field(text: string, start: number, end = start) {
  const controller = new TextEditingController(text);
  controller.select(start, end);
  return { controller };
}

test.each([
  ['', 0, 0, '粘贴', '粘贴 换行'],
  ['abcd', 2, 2, '全选 粘贴', '全选 粘贴 换行'],
  ['abcd', 1, 3, '剪切 复制 全选 粘贴', '剪切 复制 粘贴'],
  ['abcd', 0, 4, '剪切 复制 粘贴', '剪切 复制 粘贴'],
])(
  'the menu of a field with the text "%s", selected from %i to %i, offers %s, and on iOS %s',
  (text, start, end, ...offers) => {
    const titles = (isIos: boolean) => fieldMenuEntries(field(text, start, end), isIos).map(it => it.title);
    expect([titles(false).join(' '), titles(true).join(' ')]).toEqual(offers);
  },
);

test.each([
  ['换行', '', 'ab\ncd', 3],
  ['粘贴', '', 'abcd', 2],
  ['粘贴', 'x', 'abxcd', 3],
  ['粘贴', 'too long', 'abtoo ', 6],
])(
  'in a field with "abcd", the menu entry %s, with "%s" on the clipboard, changes the text to %j',
  async (title, copied, text, caret) => {
    jest.spyOn(clipboard, 'read').mockResolvedValue(copied);
    const { controller } = field('abcd', 2);
    const entries = fieldMenuEntries({ controller, format: (_, it) => it.slice(0, 6) }, true);
    await entries.find(it => it.title === title)!.onTap();
    expect([controller.text, controller.selection.baseOffset]).toEqual([text, caret]);
  },
);
