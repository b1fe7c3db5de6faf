import { w } from '@/platform/screen';

import { coverHeight, titleLines } from './case_card_size';

test.each([
  [1080, 1920, 223.3],
  [1000, 1200, 223.3],
  [1000, 1000, 223.3],
  [1920, 1080, 167.5],
  [null, null, 223.3],
  [0, 100, 223.3],
])('a picture of %s by %s gets a height of %s', (imageWidth, imageHeight, height) => {
  expect(coverHeight({ imageWidth, imageHeight, name: null })).toBe(w(height));
});

test.each([
  [null, 0],
  ['次卧改造', 1],
  ['去掉电视墙之后，一家人终于开始聊天了', 2],
  ['很'.repeat(60), 2],
])('the title %s takes %s lines', (name, lines) => {
  expect(titleLines({ name, imageWidth: null, imageHeight: null })).toBe(lines);
});
