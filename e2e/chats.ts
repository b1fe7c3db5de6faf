import type { Phone } from './phone';

export const list = (phone: Phone) => phone.page.getByRole('list', { name: '聊天记录' }).last();
export const field = (phone: Phone) => phone.page.getByRole('textbox', { name: '聊点什么吧' }).last();

/** Opens the messages tab and taps these rows one after the other. The last one opens the chat. */
export async function openChat(phone: Phone, ...rows: string[]) {
  await phone.open();
  await phone.tap('消息');
  for (const row of rows) {
    await phone.atRest(new RegExp(`^${row}$`));
    await phone.tap(row);
  }
  await list(phone).getByRole('listitem').first().waitFor();
}

export async function say(phone: Phone, text: string) {
  await field(phone).tap();
  await phone.page.keyboard.insertText(text);
  await phone.tap('发送');
}
