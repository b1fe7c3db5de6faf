/*
 * Checks which cookies `CookieJar` returns for a URL as origin, path and time vary.
 */
import { CookieJar } from './cookie_jar';

test('sends a cookie only to its own origin, below its path, until it expires', () => {
  // The jar compares expiry times with `Date.now()`, so the clock must be fixed.
  jest.useFakeTimers({ now: Date.parse('2026-01-01T00:00:00Z') });
  const jar = new CookieJar();
  jar.store('http://a.test/app/user/login', [
    'mine=1, all=2; Path=/; Expires=Thu, 01 Jan 2026 01:00:00 GMT, short=3; Path=/; Max-Age=60',
  ]);
  jar.store('http://a.test:81/app/user/login', ['other=4; Path=/']);

  expect(jar.headerFor('http://a.test/app/user/info')).toBe('mine=1; all=2; short=3');
  // `mine` has no usable path and gets "/app/user/", which "/app/users/" does not start with.
  expect(jar.headerFor('http://a.test/app/users')).toBe('all=2; short=3');
  expect(jar.headerFor('http://a.test:81/app/user/info')).toBe('other=4');
  expect(jar.headerFor('https://a.test/app/user/info')).toBe('');

  // Same origin, path and name, so this replaces `all=2`; the value stays encoded.
  jar.store('http://a.test/', ['all=%205']);
  // `short` expires at exactly this moment, which already counts as expired.
  jest.advanceTimersByTime(60_000);
  expect(jar.headerFor('http://a.test/')).toBe('all=%205');
  jar.store('http://a.test/', ['all=; Max-Age=0']);
  expect(jar.headerFor('http://a.test/')).toBe('');
});
