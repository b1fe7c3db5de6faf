/*
 * Checks the two ways of writing amounts: fen for display, yuan for the servers.
 */
import { yuan, yuanAsSent } from './money';

test.each([
  [1999, '19.99'],
  [5, '0.05'],
  [100, '1.00'],
  [0, '0.00'],
])('%s fen are shown as %s', (fen, text) => expect(yuan(fen)).toBe(text));

// 4.35 * 100 gives 434.99999999999994, which 15 significant digits round to 435.
test.each([
  [89, '89.0'],
  [12.125, '12.125'],
  [0.1 + 0.2, '0.3'],
  [4.35 * 100, '435.0'],
  [1.1 * 1.1, '1.21'],
])('%s yuan are sent as %s', (amount, text) => expect(yuanAsSent(amount)).toBe(text));
