/** Runs `task` after the next paint; a hidden window paints nothing, so after 200 ms at the latest. */
export function afterPaint(task: () => void): () => void {
  let done = false;
  const run = () => {
    if (done) return;
    done = true;
    clearTimeout(timer);
    task();
  };
  const timer = setTimeout(run, 200);
  // `requestAnimationFrame` fires before the paint; a timer that is set then fires after it.
  requestAnimationFrame(() => setTimeout(run, 0));
  return () => {
    done = true;
    clearTimeout(timer);
  };
}
