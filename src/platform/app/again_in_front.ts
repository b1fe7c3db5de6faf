import { appLife } from './app_life';
import { untilInFront } from './until_in_front';

/**
 * For work that a system breaks off when the user looks at another app: it begins anew as soon as she is back. What
 * fails before her eyes has failed.
 */
export async function againInFront<T>(work: () => Promise<T>): Promise<T> {
  let hasLeft = appLife.state !== 'resumed';
  const stop = appLife.listen(state => (hasLeft ||= state !== 'resumed'));
  try {
    return await work();
  } catch (error) {
    if (!hasLeft) throw error;
  } finally {
    stop();
  }
  await untilInFront();
  return againInFront(work);
}
