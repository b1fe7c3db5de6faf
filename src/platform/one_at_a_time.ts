import { withTimeout } from './with_timeout';

/**
 * Returns a function that runs its tasks one after the other, also after a failure. With a timeout in milliseconds, a
 * task that takes longer no longer blocks the next one.
 */
export function oneAtATime(timeout?: number) {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(task: () => Promise<T>): Promise<T> => {
    const done = last.then(task);
    last = (timeout ? withTimeout(timeout, done) : done).catch(() => {});
    return done;
  };
}
