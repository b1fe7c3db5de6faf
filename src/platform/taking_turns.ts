import { within } from './within';

/**
 * Answers a function that does its tasks one after the other, whether they end well or fail. One that has not ended after so
 * many milliseconds holds up the next no longer.
 */
export function takingTurns(patience?: number) {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(task: () => Promise<T>): Promise<T> => {
    const done = last.then(task);
    last = (patience ? within(patience, done) : done).catch(() => {});
    return done;
  };
}
