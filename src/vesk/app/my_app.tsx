import { View } from 'react-native';

import { OverlayHost } from '@/platform/overlay_host';
import { AppNavigator } from '@/vesk_base/router/app_navigator';

/** The pages, and above them what floats over all pages. */
export const MyApp = () => (
  <View style={{ flex: 1, overflow: 'hidden' }}>
    <AppNavigator />
    <OverlayHost />
  </View>
);
