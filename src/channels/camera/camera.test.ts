/*
 * Drives the fake camera with a stubbed `fetch` and fake timers, and checks which event codes
 * follow from the requests' outcomes.
 */
import { tone } from '../tone';
import { camera } from './camera';

test('keeps playing after one failed request to the server, and fails after two in a row', async () => {
  jest.useFakeTimers();
  jest.spyOn(tone, 'start').mockImplementation();
  let isInReach = true;
  globalThis.fetch = jest.fn(async () => {
    if (!isInReach) throw new TypeError('Network request failed');
    return { ok: true, json: async () => ({ picture: 'http://camera/1.webp', voice: null }) } as Response;
  });
  const player = camera('http://camera/');
  const events: unknown[] = [];
  player.events!.listen(it => events.push(it));
  player.invoke('startToPlay', { appKey: 'key', deviceSerial: 'C1' });
  // One request at once, then one every two seconds.
  for (const reach of [true, false, true, false]) {
    // Later requests fall due at 2600, 4600 and 6600 ms: failure, success, failure. The success
    // resets the count, so the stream still plays at 8000.
    isInReach = reach;
    await jest.advanceTimersByTimeAsync(2000);
  }
  expect(events).toEqual([1000, 102]);
  await jest.advanceTimersByTimeAsync(2000);
  expect(events).toEqual([1000, 102, 103]);
  jest.useRealTimers();
});
