import { Platform, type ViewStyle } from 'react-native';

/**
 * The style for every `TabView`. In browsers, `touchAction` stops a horizontal swipe from navigating back. `overflow`
 * stops the browser from scrolling the pages sideways to show an element at their edge, because they would stay there.
 */
export const TAB_PAGES = Platform.select<object>({ web: { touchAction: 'pan-y', overflow: 'clip' } }) as
  ViewStyle | undefined;
