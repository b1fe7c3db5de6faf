import { withTimeout } from './with_timeout';

test('restarts the timeout if the app was suspended meanwhile', async () => {
  jest.useFakeTimers();
  const failed = jest.fn();
  withTimeout(1000, new Promise(() => {})).catch(failed);
  await jest.advanceTimersByTimeAsync(900);
  jest.setSystemTime(Date.now() + 60_000);
  await jest.advanceTimersByTimeAsync(1099);
  expect(failed).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(failed).toHaveBeenCalledTimes(1);
});
