/** Milliseconds by which a timer may fire too late on a busy phone. */
const LATENESS = 2000;

/**
 * Calls `onOver` after a timeout, unless the returned function is called before. iOS suspends an app in the background,
 * and lets all timers fire at once when it resumes. So a timer that fires far too late starts again, and a pending
 * request gets its full time.
 */
export function startTimeout(milliseconds: number, onOver: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const begin = () => {
    const due = Date.now() + milliseconds;
    timer = setTimeout(() => (Date.now() - due > LATENESS ? begin() : onOver()), milliseconds);
  };
  begin();
  return () => clearTimeout(timer);
}

/** Waits for a task, and rejects after a timeout. */
export function withTimeout<T>(
  milliseconds: number,
  task: Promise<T>,
  error = new Error(`No answer within ${milliseconds} ms`),
): Promise<T> {
  return new Promise((resolve, reject) => {
    const stop = startTimeout(milliseconds, () => reject(error));
    task.then(resolve, reject).finally(stop);
  });
}
