import { setTimeout as sleep } from 'node:timers/promises';

const PATIENCE = 30_000;

export async function until(holds: () => unknown, what: string) {
  // Only the waiting counts: loading the app's code can hold this thread for a minute.
  for (let waited = 0; !(await holds()); waited += 20) {
    if (waited > PATIENCE) throw new Error(`Waited in vain for ${what}`);
    await sleep(20);
  }
}
