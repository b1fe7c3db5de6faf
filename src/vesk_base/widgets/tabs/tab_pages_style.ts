import { Platform, type ViewStyle } from 'react-native';

/**
 * For every `TabView`. Without it, a browser takes a sideways swipe for a step back, and shifts the pages for good
 * when it brings something at their edge into sight.
 */
export const TAB_PAGES = Platform.select<object>({ web: { touchAction: 'pan-y', overflow: 'clip' } }) as
  ViewStyle | undefined;
