import { Linking } from 'react-native';

import type { Launcher } from './launcher_types';

export const launcher: Launcher = {
  async open(url) {
    await Linking.openURL(url);
  },
  // Systems no longer tell an app which others there are, so it has to try.
  openApp: scheme =>
    Linking.openURL(scheme).then(
      () => true,
      () => false,
    ),
};
