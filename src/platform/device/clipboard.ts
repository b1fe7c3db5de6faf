import * as Clipboard from 'expo-clipboard';

export const clipboard = {
  /** Rejects if the system refuses. */
  async copy(text: string): Promise<void> {
    if (!(await Clipboard.setStringAsync(text))) throw new Error('The clipboard refused the text');
  },

  /** Resolves to an empty string if the clipboard holds no text, or if the user denies access. */
  read: (): Promise<string> => Clipboard.getStringAsync().catch(() => ''),
};
