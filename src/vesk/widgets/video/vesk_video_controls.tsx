import { type ControlImages, VideoControls } from '@/video_controls/video_controls';

import { R } from '../../res/r';

const IMAGES: ControlImages = {
  play: R.assetsImagesVideoIcPlayStop,
  pause: R.assetsImagesVideoIcPlayOpen,
  largePlay: R.assetsImagesVideoIcPlayReplay,
  largeAgain: R.assetsImagesVideoIcPlayPause,
  expand: R.assetsImagesVideoIcLiveQuanpingNormal,
  collapse: R.assetsImagesVideoIcLiveQuanpingNormalStop,
};

/** The controls over a short video. Pass them to a `ControlledVideoController`. */
export const VeskVideoControls = () => <VideoControls images={IMAGES} />;
