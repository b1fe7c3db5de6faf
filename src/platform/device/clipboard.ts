import * as Clipboard from 'expo-clipboard';

export const clipboard = {
  /** Fails when the system refuses. */
  async copy(text: string): Promise<void> {
    if (!(await Clipboard.setStringAsync(text))) throw new Error('The clipboard refused the text');
  },

  /** Empty when it holds no text, or when the user does not let the app read it. */
  read: (): Promise<string> => Clipboard.getStringAsync().catch(() => ''),
};
