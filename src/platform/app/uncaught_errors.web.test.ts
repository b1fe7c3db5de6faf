/*
 * Dispatches the window's two error events by hand and checks that both values reach
 * `survivedErrors` unchanged and in order.
 */
import { survivedErrors } from './survived_errors';
import { surviveUncaughtErrors } from './uncaught_errors';

test('reports uncaught errors and unhandled promise rejections', () => {
  const heard: unknown[] = [];
  survivedErrors.listen(error => heard.push(error));
  surviveUncaughtErrors();
  const error = new Error('lost');
  window.dispatchEvent(new ErrorEvent('error', { error }));
  window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason: 'refused' }));
  expect(heard).toEqual([error, 'refused']);
});
