import { Keyboard as NativeKeyboard, Platform } from 'react-native';
import { Emitter } from '../emitter';
import { safeArea } from '../view/safe_area';

import type { Keyboard } from './keyboard_types';

// iOS tells before the keyboard moves, Android only afterwards.
const [show, hide] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/**
 * Android does not count the navigation bar, behind which the app draws too. A keyboard that floats covers nothing,
 * and counts less than that.
 */
function coveredBy(keyboardHeight = 0) {
  if (Platform.OS !== 'android') return keyboardHeight;
  return keyboardHeight > 0 ? keyboardHeight + safeArea.bottom : 0;
}

/** What was told last: the measures that an iPhone gives change only when its keyboard has stopped moving. */
let height = coveredBy(NativeKeyboard.metrics()?.height);
const changes = new Emitter<number>();
function change(to: number) {
  // Fields that go with the keyboard would go as soon as one floats.
  if (to === height) return;
  height = to;
  changes.emit(to);
}
NativeKeyboard.addListener(show, event => change(coveredBy(event.endCoordinates.height)));
NativeKeyboard.addListener(hide, () => change(0));

export const keyboard: Keyboard = {
  get height() {
    return height;
  },
  listen: listener => changes.listen(listener),
  dismiss: () => NativeKeyboard.dismiss(),
};
