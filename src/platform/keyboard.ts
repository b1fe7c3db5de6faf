/*
 * Passes the native keyboard's show and hide events to listeners as one number, its height, with 0
 * for hidden.
 */
import { Keyboard as NativeKeyboard, Platform } from 'react-native';

import type { Keyboard } from './keyboard_types';

// iOS tells before the keyboard moves, Android only afterwards.
const [show, hide] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

export const keyboard: Keyboard = {
  get height() {
    return NativeKeyboard.metrics()?.height ?? 0;
  },
  listen(listener) {
    // Each `listen` call makes two subscriptions, so the returned function has to remove both.
    const subscriptions = [
      NativeKeyboard.addListener(show, event => listener(event.endCoordinates.height)),
      NativeKeyboard.addListener(hide, () => listener(0)),
    ];
    return () => subscriptions.forEach(it => it.remove());
  },
  dismiss: () => NativeKeyboard.dismiss(),
};
