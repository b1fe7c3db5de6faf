import type { ReactElement } from 'react';
import { Platform, TextInput } from 'react-native';
import { create } from 'react-test-renderer';

import { SpecialTextField } from './special_text_field';
import { TextEditingController } from './text_editing_controller';

jest.mock('@/vesk_base/utils/image_util', () => ({
  ImageUtil: { getAssetImage: () => ({ uri: 'emoji.png' }) },
}));

type Browser = typeof import('@testing-library/react');
const browser = Platform.OS === 'web' ? jest.requireActual<Browser>('@testing-library/react') : null;

const pause = () => new Promise(resolve => setTimeout(resolve, 20));
const atMostFour = (_: string, text: string) => text.slice(0, 4);

/** Renders the field, and reads and writes its text like a user. Emoji are "*". */
async function show(field: ReactElement) {
  if (!browser) {
    Object.assign(TextInput.prototype, { setSelection() {} }); // missing in React Native's mock
    const page = create(field);
    const input = () => page.root.findByType(TextInput).props;
    while (!page.toJSON()) await pause();
    return {
      text: () => (input().value as string).replaceAll('🙂', '*'),
      write: (text: string) => input().onChangeText(text.replaceAll('*', '🙂')),
      leave: () => input().onBlur(),
    };
  }
  const element = browser.render(field).getByRole('textbox');
  return {
    text: () => element.innerHTML.replace(/<img.*?>/g, '*'),
    write(text: string) {
      const pictures = Array.from(element.querySelectorAll('img'));
      element.replaceChildren(...[...text].map(it => (it === '*' ? pictures.shift()! : it)));
      element.dispatchEvent(new Event('input'));
    },
    leave: () => element.dispatchEvent(new Event('blur')),
  };
}

test('keeps the field and the controller’s text in sync', async () => {
  jest.spyOn(console, 'error').mockImplementation(); // hides the renderer's warning that it is deprecated
  const controller = new TextEditingController('好');
  const style = { fontSize: 14 };
  const field = await show(
    <SpecialTextField controller={controller} placeholder="评论" format={atMostFour} style={style} />,
  );
  expect(field.text()).toBe('好');
  field.write('好的');
  expect(controller.text).toBe('好的');

  controller.text = '[微笑]';
  await pause();
  expect(field.text()).toBe('*');
  field.write('');
  expect(controller.text).toBe('');

  await pause();
  field.write('一二三四五');
  field.leave();
  await pause();
  expect([controller.text, field.text()]).toEqual(['一二三四', '一二三四']);
});
