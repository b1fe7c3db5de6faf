import { type ControlImages, VideoControls } from '@/video_controls/video_controls';

import { R } from '../../res/r';

const IMAGES: ControlImages = {
  package: 'vesk_im',
  play: R.libAssetsFileIcLivePlayStop,
  pause: R.libAssetsFileIcLivePlayOpen,
  largePlay: R.libAssetsImIcMessageVideoPlay,
  largeAgain: R.libAssetsLiveIcLiveReplayLogo,
  expand: R.libAssetsFileIcLiveQuanpingNormal,
  collapse: R.libAssetsFileIcLiveQuanpingNormalStop,
};

/** The controls over a replay, to be handed to a `ControlledVideoController`. */
export const ReplayVideoControls = () => <VideoControls images={IMAGES} buttonSize={36} hasStrip />;
