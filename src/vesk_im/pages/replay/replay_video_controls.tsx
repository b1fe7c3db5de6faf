import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import { w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { SvgaLoop } from '@/vesk_base/widgets/pictures/svga_view';
import { type ControlImages, VideoControls } from '@/video_controls/video_controls';

import { R } from '../../res/r';

const IMAGES: ControlImages = {
  package: 'vesk_im',
  play: R.libAssetsFileIcLivePlayStop,
  pause: R.libAssetsFileIcLivePlayOpen,
  expand: R.libAssetsFileIcLiveQuanpingNormal,
  collapse: R.libAssetsFileIcLiveQuanpingNormalStop,
};

const PLAY = 'M23 19v18l15-9z';
const AGAIN = 'M18 28a10 10 0 1 0 3.2-7.3M20.5 15.5v6h6';

/** The controls over a replay, to be handed to a `ControlledVideoController`. */
export const ReplayVideoControls = () => (
  <VideoControls
    images={IMAGES}
    buttonSize={36}
    hasStrip
    loading={<Buffering />}
    largeIcon={isFinished => <LargeIcon isFinished={isFinished} />}
  />
);

const LargeIcon = ({ isFinished }: { isFinished: boolean }) => (
  <Svg width={w(56)} height={w(56)} viewBox="0 0 56 56">
    <Circle cx={28} cy={28} r={28} fill="#00000066" />
    <Path
      d={isFinished ? AGAIN : PLAY}
      fill={isFinished ? 'none' : AppColors.white}
      stroke={AppColors.white}
      strokeWidth={2.5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);

const Buffering = () => (
  <View accessible accessibilityRole="progressbar" accessibilityLabel="加载中" style={styles.place}>
    <SvgaLoop
      path={R.assetsLiveLiveLoadingAnimation}
      package="vesk_im"
      width={w(48)}
      height={w(48)}
      fit="cover"
    />
  </View>
);

const styles = StyleSheet.create({ place: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
