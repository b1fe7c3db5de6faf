import { Linking } from 'react-native';

import type { Launcher } from './launcher_types';

export const launcher: Launcher = {
  async open(url) {
    await Linking.openURL(url);
  },
  // A page never learns whether an app has opened.
  openApp: async () => false,
};
