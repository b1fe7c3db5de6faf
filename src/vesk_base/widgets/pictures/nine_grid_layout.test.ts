import { layOutGrid, NineGridType } from './nine_grid_layout';

/** The cells as "left,top,width,height" in a square of 62 with gaps of 2. */
const cells = (type: NineGridType, count: number) =>
  layOutGrid(type, 62, 2, count).map(it =>
    [it.left, it.top, it.width, it.height].map(length => Math.round(length * 10) / 10 || 0).join(),
  );

test.each([
  [NineGridType.dingTalkGp, 0, []],
  [NineGridType.dingTalkGp, 1, ['0,0,62,62']],
  [NineGridType.dingTalkGp, 2, ['0,0,30,62', '32,0,30,62']],
  [NineGridType.dingTalkGp, 3, ['0,0,30,62', '32,0,30,30', '32,32,30,30']],
  [NineGridType.dingTalkGp, 7, ['0,0,30,30', '32,0,30,30', '0,32,30,30', '32,32,30,30']],
  [NineGridType.weChatGp, 1, ['0,0,62,62']],
  [NineGridType.weChatGp, 2, ['0,16,30,30', '32,16,30,30']],
  [NineGridType.weChatGp, 3, ['16,0,30,30', '0,32,30,30', '32,32,30,30']],
  [
    NineGridType.weChatGp,
    5,
    ['10.7,10.7,19.3,19.3', '32,10.7,19.3,19.3', '0,32,19.3,19.3', '21.3,32,19.3,19.3', '42.7,32,19.3,19.3'],
  ],
  [NineGridType.normal, 4, ['0,0,19.3,19.3', '21.3,0,19.3,19.3', '0,21.3,19.3,19.3', '21.3,21.3,19.3,19.3']],
  [NineGridType.qqGp, 1, ['0,0,62,62']],
  [NineGridType.qqGp, 4, ['0,0,31,31', '31,0,31,31', '31,31,31,31', '0,31,31,31']],
])('the layout %s arranges %i cells as %j', (type, count, expected) => {
  expect(cells(type, count)).toEqual(expected);
});

test.each([
  [NineGridType.qqGp, 5],
  [NineGridType.weChatGp, 9],
  [NineGridType.weiBo, 9],
])('the layout %s has at most %i cells, all of them within the square', (type, most) => {
  const grid = layOutGrid(type, 62, 2, 20);
  expect(grid).toHaveLength(most);
  for (const { left, top, width, height } of grid) {
    expect(Math.min(left, top)).toBeGreaterThan(-0.01);
    expect(Math.max(left + width, top + height)).toBeLessThan(62.01);
  }
});

test.each([0, 2, 100])('with a gap of %i, a circle does not overlap its neighbour', space => {
  const [first, second] = layOutGrid(NineGridType.qqGp, 62, space, 2);
  expect(second!.clip).toBe('circle');
  const radius = first!.width / 2;
  const neighbour = second!.left - first!.left + radius;
  const outline = first!.clip as { x: number; y: number }[];
  const nearest = Math.min(...outline.map(({ x, y }) => Math.hypot(x - neighbour, y - neighbour)));
  expect(nearest - radius).toBeGreaterThan(Math.min(space, radius) - 0.5);
});
