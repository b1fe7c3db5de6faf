import { appLife } from './app_life';
import { untilForeground } from './until_foreground';

/**
 * Retries work that has failed after the user left the app, as soon as the app is back in the foreground: the system
 * interrupts work in the background. Any other error is final.
 */
export async function retryInForeground<T>(work: () => Promise<T>): Promise<T> {
  let hasLeftApp = appLife.state !== 'resumed';
  const stop = appLife.listen(state => (hasLeftApp ||= state !== 'resumed'));
  try {
    return await work();
  } catch (error) {
    if (!hasLeftApp) throw error;
  } finally {
    stop();
  }
  await untilForeground();
  return retryInForeground(work);
}
