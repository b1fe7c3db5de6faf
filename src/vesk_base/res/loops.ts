/** The packaged SVGA animations as animated WebP files, by file name. `scripts/loops.ts` generates them. */
export const LOOPS: Record<string, number> = {
  ic_home_liveing: require('./loops/ic_home_liveing.webp'),
  ic_public_connect: require('./loops/ic_public_connect.webp'),
  ic_rtc_call_dynamic: require('./loops/ic_rtc_call_dynamic.webp'),
  live_list_like: require('./loops/live_list_like.webp'),
  live_loading_animation: require('./loops/live_loading_animation.webp'),
  refresh_header_primary: require('./loops/refresh_header_primary.webp'),
  refresh_header_white: require('./loops/refresh_header_white.webp'),
  video_loading: require('./loops/video_loading.webp'),
};
