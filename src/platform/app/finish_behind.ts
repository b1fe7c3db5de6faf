import { Platform } from 'react-native';
import { Video } from 'react-native-compressor';

/** Milliseconds for what follows the work, such as the message about a file that has been stored. */
const AFTERMATH = 3000;

let running = 0;

/**
 * Lets work end behind other apps. An iPhone stops an app a few seconds after its user has left it; for this it gives
 * half a minute more.
 */
export function finishBehind<T>(work: Promise<T>): Promise<T> {
  if (Platform.OS !== 'ios') return work;
  running++;
  // It refuses while it has been asked already, and so renews what has run out.
  Video.activateBackgroundTask().catch(() => {});
  const end = () => {
    if (--running === 0) Video.deactivateBackgroundTask().catch(() => {});
  };
  return work.finally(() => setTimeout(end, AFTERMATH));
}
