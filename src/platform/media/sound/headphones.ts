import { requireNativeModule } from 'expo';
import { Platform } from 'react-native';

import type { Unsubscribe } from '../../emitter';

interface Native {
  addListener(event: 'gone', listener: () => void): { remove(): void };
}

export const headphones = {
  /**
   * Android moves playback to the speaker when headphones are unplugged or their battery is empty, so players have to
   * pause themselves. iOS pauses them.
   */
  onGone(listener: () => void): Unsubscribe {
    if (Platform.OS !== 'android') return () => {};
    // The app's own module, in `modules/talk`.
    const subscription = requireNativeModule<Native>('Headphones').addListener('gone', listener);
    return () => subscription.remove();
  },
};
