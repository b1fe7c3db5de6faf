/*
 * Checks the format, filtering and splitting of log entries by capturing what reaches
 * `console.log`.
 */
import { LogUtil } from './log_util';

let lines: string[];
beforeEach(() => {
  lines = [];
  jest.spyOn(console, 'log').mockImplementation(line => lines.push(line));
  LogUtil.tag = 'TAG';
  LogUtil.debuggable = false;
});

test('prints errors always, verbose lines only while debugging', () => {
  LogUtil.e('broken');
  LogUtil.v('quiet');
  LogUtil.debuggable = true;
  LogUtil.v(42, { tag: '' });
  LogUtil.v('more', { tag: 'OTHER' });
  expect(lines).toEqual(['TAG   e   broken', 'TAG   v   42', 'OTHER   v   more']);
});

// Each piece of a split entry gains a line break: 2500 becomes 1000 + 1, 1000 + 1 and 500 + 1.
// Exactly 1000 is printed unsplit.
test.each([
  [1000, [1000]],
  [1001, [1001, 2]],
  [2500, [1001, 1001, 501]],
])('prints an entry of %i characters in pieces with the lengths %j', (length, pieces) => {
  LogUtil.e('x'.repeat(length - 'TAG   e   '.length));
  expect(lines.map(it => it.length)).toEqual(pieces);
});

// The prefix line and the first 600 letters make 612 characters with their breaks, so another 600
// start a new block.
test('keeps the lines of a long entry whole and drops blank ones', () => {
  LogUtil.e(['', 'a'.repeat(600), '', 'b'.repeat(600)].join('\n'));
  expect(lines).toEqual([`TAG   e   \n${'a'.repeat(600)}\n`, `${'b'.repeat(600)}\n`]);
});
