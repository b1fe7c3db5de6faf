import { requireNativeModule } from 'expo';
import { Platform } from 'react-native';

import type { Unsubscribe } from '../../emitter';

interface Native {
  addListener(event: 'gone', listener: () => void): { remove(): void };
}

export const headphones = {
  /**
   * Calls `listener` when headphones are unplugged or their battery is empty. Android then goes on playing through the
   * speaker, so players have to pause themselves. Never called on iOS, which pauses them.
   */
  onGone(listener: () => void): Unsubscribe {
    if (Platform.OS !== 'android') return () => {};
    // The app's own module, in `modules/talk`.
    const subscription = requireNativeModule<Native>('Headphones').addListener('gone', listener);
    return () => subscription.remove();
  },
};
