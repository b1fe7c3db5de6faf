/*
 * Signs a user in by storing a session and reloading, then has the test server send a burst of
 * messages, and counts the frames that reach the page's socket while the main thread's tasks are
 * watched.
 */
import { LONGEST_TASK, watchTasks } from '../task_watcher.ts';

const MESSAGES = 1000;

/** Sends a thousand messages at once to a signed-in user with the app in the foreground. */
export async function benchImBurst(page, address) {
  const ask = async (name, body) => {
    const reply = await fetch(new URL(`/_test/${name}`, address), {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
    });
    return reply.json();
  };
  await page.goto(address);
  // Storage belongs to an origin, so the app's address must be open before this, and the reload
  // below starts the app with the session.
  await page.evaluate(kept => Object.assign(localStorage, kept), await ask('session', { user: 'anna' }));
  let received = 0;
  let onSignedIn;
  const signedIn = new Promise(resolve => (onSignedIn = resolve));
  page.on('websocket', socket => {
    if (!socket.url().endsWith('/im')) return;
    // Any first frame counts as signed in; later calls of onSignedIn have no effect on the settled
    // promise.
    socket.on('framereceived', ({ payload }) => {
      onSignedIn();
      if (String(payload).includes('"onNewMessage"')) received++;
    });
  });
  await page.reload();
  await signedIn;
  await page.waitForTimeout(2000);

  const longestTask = await watchTasks(page);
  const start = Date.now();
  await ask('im', { user: 'anna', send: { from: 'ben', text: '在吗', times: MESSAGES } });
  // After 30 seconds the wait ends without an error, and the missing messages appear in the
  // result.
  while (received < MESSAGES && Date.now() - start < 30_000) await page.waitForTimeout(10);
  const arrived = Date.now() - start;
  // Until the work that the messages have started is done.
  await page.waitForTimeout(1000);
  return {
    'messages that have not arrived': [MESSAGES - received, 0],
    'all have arrived after, ms': arrived,
    'longest task, ms': [await longestTask(), LONGEST_TASK],
  };
}
