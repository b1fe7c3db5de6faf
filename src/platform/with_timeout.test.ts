import { withTimeout } from './with_timeout';

test('repeats only the last step of a timeout after the app was suspended', async () => {
  jest.useFakeTimers();
  const failed = jest.fn();
  withTimeout(3000, new Promise(() => {})).catch(failed);
  for (let absences = 0; absences < 2; absences++) {
    await jest.advanceTimersByTimeAsync(900);
    jest.setSystemTime(Date.now() + 60_000);
    await jest.advanceTimersByTimeAsync(1100);
  }
  await jest.advanceTimersByTimeAsync(999);
  expect(failed).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(failed).toHaveBeenCalledTimes(1);
});
