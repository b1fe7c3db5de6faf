/** Milliseconds by which a timer may fire too late on a busy phone. */
const LATENESS = 2000;
/** Timeouts run in steps of this length, to notice when the app was suspended or its thread blocked. */
const STEP = 1000;

/**
 * Calls `onOver` after a timeout, unless the returned function is called before. iOS suspends an app in the background,
 * and loading code may block the thread for seconds. Afterwards all due timers fire at once, before a pending request
 * can go on. So a step that ends far too late is repeated.
 */
export function startTimeout(milliseconds: number, onOver: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const wait = (rest: number) => {
    const step = Math.min(rest, STEP);
    const due = Date.now() + step;
    timer = setTimeout(() => {
      if (Date.now() - due > LATENESS) wait(rest);
      else if (rest > step) wait(rest - step);
      else onOver();
    }, step);
  };
  wait(milliseconds);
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
