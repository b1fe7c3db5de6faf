/** How most anchors put their picture together. */
export const USUAL_SHARE_TYPE = '21]';

/** The height of the viewers' picture over its width, by the way in which the anchor has put it together. */
const HEIGHTS: [factor: number, shareTypes: string[]][] = [
  [0.56, ['1]', '2]', '3]']],
  [1.12, ['21]', '23]']],
  [459 / 375, ['213]', '233]']],
  [376 / 375, ['2133]', '2333]']],
  [492 / 375, ['21333]']],
  [0.664, ['13]', '33]']],
  [498 / 375, ['133]', '333]', '1333]']],
];

/** Until its shape is known the player only runs, one pixel high. */
export function playerHeight(shareType: string | null, width: number) {
  const [factor] = HEIGHTS.find(([, types]) => types.includes(shareType ?? '')) ?? [];
  return factor ? factor * width : 1;
}

/** How the cameras stand next to each other; `ratio` is the width of a cell over its height. */
export function gridOf(cameras: number, hasSharedScreen: boolean) {
  if (cameras === 2 || cameras === 3) return { columns: hasSharedScreen ? cameras : 2, ratio: 3 / 4 };
  return cameras === 4 ? { columns: 2, ratio: 4 / 3 } : { columns: 1, ratio: 16 / 9 };
}
