import { requireNativeModule } from 'expo';
import { Platform } from 'react-native';

import type { Unsubscribe } from '../../emitter';

interface Native {
  addListener(event: 'gone', listener: () => void): { remove(): void };
}

export const headphones = {
  /**
   * Android leads what plays on to the loudspeaker when headphones are pulled out or run empty; whoever plays has to stop. An
   * iPhone stops by itself.
   */
  onGone(listener: () => void): Unsubscribe {
    if (Platform.OS !== 'android') return () => {};
    // The app's own module, in `modules/talk`.
    const subscription = requireNativeModule<Native>('Headphones').addListener('gone', listener);
    return () => subscription.remove();
  },
};
