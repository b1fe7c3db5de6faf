/** The variants that every live room offers, in the anchor's order; more than one page of them. */
export const LIVE_SKUS = [33, 82, 78, 42, 71, 73, 75, 76, 77, 79, 80, 83];

/** Those that go with a recording. */
export const REPLAY_SKUS = [82, 35, 73];

/** Stands among a live room's products, before the one in this place. */
export const LIVE_BANNER = {
  place: 2,
  linkId: '1',
  linkTitle: '新房装修季',
  linkImage: '{storage}banners/season.webp',
  linkUrl: '{platform}static/activity/season.html',
};
