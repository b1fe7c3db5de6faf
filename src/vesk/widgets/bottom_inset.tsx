import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Keeps the end of a list clear of the system's bar. */
export const BottomInset = () => <View style={{ height: useSafeAreaInsets().bottom }} />;
