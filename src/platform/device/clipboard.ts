import * as Clipboard from 'expo-clipboard';

export const clipboard = {
  /** Fails when the system refuses. */
  async copy(text: string): Promise<void> {
    if (!(await Clipboard.setStringAsync(text))) throw new Error('The clipboard refused the text');
  },
};
