import { requireNativeModule } from 'expo';
import { Platform } from 'react-native';

import type { Unsubscribe } from '../emitter';
import { LogUtil } from '../log_util';

let dark = 0;

/** Removes the white strip that Android draws behind its navigation buttons, until the returned function is called. */
export function darkenSystemButtons(): Unsubscribe {
  if (Platform.OS !== 'android') return () => {};
  // The app's own module, in `modules/system_buttons`.
  const native = requireNativeModule<{ setDark(isDark: boolean): Promise<void> }>('SystemButtons');
  const count = (change: number) => {
    dark += change;
    native.setDark(dark > 0).catch(error => LogUtil.v(error));
  };
  count(1);
  return () => count(-1);
}
