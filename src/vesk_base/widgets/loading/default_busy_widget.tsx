import { View } from 'react-native';

import { w } from '@/platform/screen';

import { refreshViews } from '../refresh_views';

/** The loading animation of a page. */
export const DefaultBusyWidget = () => (
  <View accessible accessibilityRole="progressbar" accessibilityLabel="加载中">
    {refreshViews.busy({ size: w(45) })}
  </View>
);
