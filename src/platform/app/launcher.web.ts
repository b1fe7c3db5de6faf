import { Linking } from 'react-native';

import type { Launcher } from './launcher_types';

export const launcher: Launcher = {
  async open(url) {
    await Linking.openURL(url);
  },
  // Browsers do not report whether another app has opened.
  openApp: async () => false,
};
