import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Ends a list that reaches the bottom of the screen, so that its last row can be scrolled clear of the home indicator. */
export const BottomInset = () => <View style={{ height: useSafeAreaInsets().bottom }} />;
