import { yuan } from './money';

test.each([
  [1999, '19.99'],
  [5, '0.05'],
  [100, '1.00'],
  [0, '0.00'],
])('%s fen', (fen, text) => expect(yuan(fen)).toBe(text));
