import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useKeyboardHeight } from './use_keyboard_height';

/** The space for the home indicator below a bar that moves up with the keyboard. 0 while the keyboard is open. */
export function useBottomInset() {
  const { bottom } = useSafeAreaInsets();
  return useKeyboardHeight() ? 0 : bottom;
}
