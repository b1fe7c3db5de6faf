/** The floor plan that the simulated host of a private room shares. */
export const SHARED_PLAN = '{storage}live/shared_plan.webp';

const [WIDTH, HEIGHT] = [1352, 760];

/** The positions of the rooms in the picture `SHARED_PLAN`, in pixels. */
const ROOMS: [name: string, left: number, top: number, right: number, bottom: number][] = [
  ['厨房', 276, 30, 516, 230],
  ['卫生间', 516, 30, 676, 230],
  ['书房', 676, 30, 876, 230],
  ['主卫', 876, 30, 1076, 230],
  ['客餐厅', 276, 230, 616, 630],
  ['过道', 616, 230, 836, 330],
  ['次卧', 616, 330, 836, 630],
  ['主卧', 836, 230, 1076, 630],
  ['阳台', 276, 630, 616, 730],
];

/** The room at a point of the plan, given as fractions of its width and height. */
export function roomAt(dx: number, dy: number) {
  const [x, y] = [dx * WIDTH, dy * HEIGHT];
  return ROOMS.find(([, left, top, right, bottom]) => x >= left && x < right && y >= top && y < bottom)?.[0];
}
