import { Platform } from 'react-native';
import { Video } from 'react-native-compressor';

/** Milliseconds that the app may keep running after the work, for example to send the message with an uploaded file. */
const AFTERMATH = 3000;

let running = 0;

/**
 * Lets work finish after the user has left the app. iOS suspends an app after a few seconds in the background; a
 * background task adds half a minute.
 */
export function finishInBackground<T>(work: Promise<T>): Promise<T> {
  if (Platform.OS !== 'ios') return work;
  running++;
  // Starts a background task, also if the last one has expired. Rejects if one is still running, which is no error.
  Video.activateBackgroundTask().catch(() => {});
  const end = () => {
    if (--running === 0) Video.deactivateBackgroundTask().catch(() => {});
  };
  return work.finally(() => setTimeout(end, AFTERMATH));
}
