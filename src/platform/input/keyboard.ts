import { Keyboard as NativeKeyboard, Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

import type { Keyboard } from './keyboard_types';

// iOS tells before the keyboard moves, Android only afterwards.
const [show, hide] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** Android does not count the navigation bar, behind which the app draws too. */
function coveredBy(keyboardHeight = 0) {
  if (Platform.OS !== 'android' || !keyboardHeight) return keyboardHeight;
  return keyboardHeight + (initialWindowMetrics?.insets.bottom ?? 0);
}

export const keyboard: Keyboard = {
  get height() {
    return coveredBy(NativeKeyboard.metrics()?.height);
  },
  listen(listener) {
    const subscriptions = [
      NativeKeyboard.addListener(show, event => listener(coveredBy(event.endCoordinates.height))),
      NativeKeyboard.addListener(hide, () => listener(0)),
    ];
    return () => subscriptions.forEach(it => it.remove());
  },
  dismiss: () => NativeKeyboard.dismiss(),
};
