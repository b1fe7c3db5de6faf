/** The layout that most anchors use. */
export const USUAL_SHARE_TYPE = '21]';

/** Height of the mixed stream divided by its width, for each layout that the anchor can choose. */
const HEIGHTS: [factor: number, shareTypes: string[]][] = [
  [0.56, ['1]', '2]', '3]']],
  [1.12, ['21]', '23]']],
  [459 / 375, ['213]', '233]']],
  [376 / 375, ['2133]', '2333]']],
  [492 / 375, ['21333]']],
  [0.664, ['13]', '33]']],
  [498 / 375, ['133]', '333]', '1333]']],
];

/** The player's height. One pixel while the layout is unknown: the player is invisible, but loads already. */
export function playerHeight(shareType: string | null, width: number) {
  const [factor] = HEIGHTS.find(([, types]) => types.includes(shareType ?? '')) ?? [];
  return factor ? factor * width : 1;
}

/** The grid of the cameras; `ratio` is the width of a cell divided by its height. */
export function gridOf(cameras: number, hasSharedScreen: boolean) {
  if (cameras === 2 || cameras === 3) return { columns: hasSharedScreen ? cameras : 2, ratio: 3 / 4 };
  return cameras === 4 ? { columns: 2, ratio: 4 / 3 } : { columns: 1, ratio: 16 / 9 };
}
