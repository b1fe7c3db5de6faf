import { Linking } from 'react-native';

/** Opens addresses outside of the app: the browser, the dialler, other apps by their scheme. */
export const launcher = {
  canOpen: (url: string) => Linking.canOpenURL(url).catch(() => false),
  async open(url: string): Promise<void> {
    await Linking.openURL(url);
  },
};
