import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Space at the end of a list that reaches the bottom of the screen, so that the home indicator covers no row. */
export const BottomInset = () => <View style={{ height: useSafeAreaInsets().bottom }} />;
