import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useKeyboardHeight } from './use_keyboard_height';

/** The room for the home indicator under a bar that rises with the keyboard: none while the keyboard covers it. */
export function useBottomInset() {
  const { bottom } = useSafeAreaInsets();
  return useKeyboardHeight() ? 0 : bottom;
}
