/** The ids of the product variants that every live room sells. They fill more than one page of the list. */
export const LIVE_SKUS = [33, 82, 78, 42, 71, 73, 75, 76, 77, 79, 80, 83];

/** The ids of the product variants that are sold with a recording. */
export const REPLAY_SKUS = [82, 35, 73];

/** A banner in the product list of live rooms; `place` is its index there. */
export const LIVE_BANNER = {
  place: 2,
  linkId: '1',
  linkTitle: '新房装修季',
  linkImage: '{storage}banners/season.webp',
  linkUrl: '{platform}static/activity/season.html',
};
