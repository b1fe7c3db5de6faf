// Locators for most journeys. Covered pages stay in the document, so the last match is the one on top.
import type { Phone } from './phone';

type Name = string | RegExp;

export const button = ({ page }: Phone, name: Name) => page.getByRole('button', { name, exact: true }).last();

export const field = ({ page }: Phone, name: Name) => page.getByRole('textbox', { name }).last();

export const tab = ({ page }: Phone, name: Name) => page.getByRole('tab', { name });

export const title = ({ page }: Phone, name: Name) => page.getByRole('heading', { name, exact: true }).last();

export const seeTitle = (phone: Phone, name: Name) => title(phone, name).waitFor();

/** Waits until the text has disappeared from the document. */
export const gone = ({ page }: Phone, text: Name) =>
  page.getByText(text, { exact: true }).last().waitFor({ state: 'detached' });

/** The content of the web page that the app shows, to find elements in it. */
export const inPage = ({ page }: Phone) => page.locator('iframe[title="网页"]').last().contentFrame();

/** The number of requests whose URL contains `path`. */
export const countOf = async (phone: Phone, path: string) => (await phone.requests(path)).length;

/** Chooses `files` in the browser's file dialog, which `open` brings up. */
export async function pickFiles({ page }: Phone, open: () => Promise<unknown>, files: string | string[]) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), open()]);
  await chooser.setFiles(files);
}
