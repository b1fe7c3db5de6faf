/** Milliseconds by which a timer may be late on a busy phone. */
const LATENESS = 2000;

/**
 * Calls `onOver` after so many milliseconds, unless the returned function is called before. An iPhone lets an app that
 * is not in front sleep, and when it wakes all its timers are due at once: what they wait for gets its time anew.
 */
export function giveTime(milliseconds: number, onOver: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const begin = () => {
    const due = Date.now() + milliseconds;
    timer = setTimeout(() => (Date.now() - due > LATENESS ? begin() : onOver()), milliseconds);
  };
  begin();
  return () => clearTimeout(timer);
}

/** Waits for a task, but no longer than so many milliseconds; then it fails, whatever comes later. */
export function within<T>(milliseconds: number, task: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const stop = giveTime(milliseconds, () => reject(new Error(`No answer within ${milliseconds} ms`)));
    task.then(resolve, reject).finally(stop);
  });
}
