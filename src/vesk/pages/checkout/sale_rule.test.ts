/*
 * Checks which quantity the sale rule makes of a typed one, with its notice, and which hint it
 * shows.
 */
import { SaleRule } from './sale_rule';

// Typing 7 gives ceil((7 - 5) / 3) = 1 step, so 5 + 3 = 8. Typing 999 would give 1001, so the last
// step within 1000 applies: 1000 - 995 % 3 = 998. A minimum above 1000 lifts the limit, and zeros
// count as 1.
test.each([
  { min: 5, step: 3, typed: 7, sold: 8 },
  { min: 5, step: 3, typed: 11, sold: 11, isSilent: true },
  { min: 5, step: 3, typed: 2, sold: 5 },
  { min: 5, step: 3, typed: 0, sold: 5 },
  { min: 1, step: 1, typed: 1000, sold: 1000, isSilent: true },
  { min: 1, step: 1, typed: 1001, sold: 1000 },
  { min: 10, step: 10, typed: 5000, sold: 1000 },
  { min: 5, step: 3, typed: 999, sold: 998 },
  { min: 2000, step: 100, typed: 2000, sold: 2000, isSilent: true },
  { min: 2000, step: 100, typed: 2050, sold: 2100 },
  { min: 0, step: 0, typed: 7, sold: 7, isSilent: true },
])(
  'with a minimum of $min and steps of $step, the typed quantity $typed becomes $sold',
  ({ min, step, typed, sold, isSilent }) => {
    const rule = new SaleRule({ minimumOrderQuantity: min, stepLength: step, unitName: '张' });
    expect(rule.apply(typed)).toEqual({
      quantity: sold,
      notice: isSilent ? null : `按照售卖规则，您的数量已自动调整为${sold}张！`,
    });
  },
);

// A minimum or step of 1 restricts nothing, so its part is left out.
test.each([
  [1, 1, ''],
  [3, 1, '起购数量为3张'],
  [1, 2, '每次增加需增加2张'],
  [3, 2, '起购数量为3张，每次增加需增加2张'],
])('with a minimum of %i and steps of %i, shows the hint "%s"', (minimumOrderQuantity, stepLength, hint) => {
  expect(new SaleRule({ minimumOrderQuantity, stepLength, unitName: '张' }).hint).toBe(hint);
});
