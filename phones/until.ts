import { setTimeout as sleep } from 'node:timers/promises';

const TIMEOUT = 30_000;

export async function until(holds: () => unknown, what: string) {
  // Counts steps, not time: loading the app's code can block this thread for a minute.
  for (let waited = 0; !(await holds()); waited += 20) {
    if (waited > TIMEOUT) throw new Error(`Timed out waiting for ${what}`);
    await sleep(20);
  }
}
