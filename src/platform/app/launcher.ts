import { Linking } from 'react-native';

import type { Launcher } from './launcher_types';

export const launcher: Launcher = {
  async open(url) {
    await Linking.openURL(url);
  },
  // Both systems hide which apps are installed, so the only way to find out is to try.
  openApp: scheme =>
    Linking.openURL(scheme).then(
      () => true,
      () => false,
    ),
};
