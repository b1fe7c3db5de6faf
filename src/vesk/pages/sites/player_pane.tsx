/*
 * Shows a site's cameras or recordings as swipeable pages, inline or turned to fill the screen.
 * The pager reports the page it has settled on to the model, and the model's currentIndex decides
 * which page gets a real player; the others show a still picture. The camera buttons don't set the
 * index themselves but animate the pager, so taps and swipes take the same path.
 */
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, screen, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { Pager, type PagerHandle } from '@/vesk_base/widgets/pager/pager';
import { useModel, useSelector } from '@/vesk_base/widgets/provider_widget';
import { useRoute } from '@/vesk_base/widgets/scope';

import { R } from '../../res/r';
import { IconButton } from '../../widgets/icon';
import { SitePicture } from '../progress/media_parts';
import { BuildingSiteDetailVM } from './building_site_detail_vm';
import { type CameraListeners, CameraSelector, LiveCamera } from './live_camera';
import { VideoPlayerWidget } from './video_player_widget';

const RATIO = 16 / 9;
/**
 * The width to request for a picture that fills the screen's width; a wider pane asks for
 * proportionally more.
 */
const PICTURE_WIDTH = 720;

/**
 * The cameras of a site, or its recordings if it has none. Full screen only changes styles: mounting the camera in
 * another place of the tree would restart its stream.
 */
export function PlayerPane(listeners: CameraListeners) {
  const model = useModel(BuildingSiteDetailVM);
  const route = useRoute();
  const { top, bottom } = useSafeAreaInsets();
  const pager = useRef<PagerHandle>(null);
  const currentIndex = useSelector(model, it => it.currentIndex);
  const { isLive, isFullScreen, equipments, videos } = model;

  // In full screen the pane is rotated by 90 degrees, so its width runs along the screen's height
  // and must fit between the insets. On a 360 by 800 screen with insets of 24 and 16, that is
  // min(640, 760) = 640 wide and 360 high; inline it is 360 by 202.5.
  const width = isFullScreen ? Math.min(screen.width * RATIO, screen.height - top - bottom) : screen.width;
  const height = isFullScreen ? screen.width : screen.width / RATIO;

  const cameraPage = (index: number) => {
    // The index is valid as long as the pager stays below its count, which is the length of the
    // same array that the chosen page function reads.
    const camera = equipments[index]!;
    if (index === currentIndex) return <LiveCamera camera={camera} {...listeners} />;
    // Scales the request with the pane: on a screen 360 wide, 720 / 360 * 360 = 720 inline and 720
    // / 360 * 640 = 1280 in full screen.
    return (
      <SitePicture url={camera.lastPhoto} targetWidth={Math.floor((PICTURE_WIDTH / screen.width) * width)} />
    );
  };
  const videoPage = (index: number) => {
    const video = videos[index]!;
    if (index === currentIndex)
      return <VideoPlayerWidget video={video} onPlaying={() => void model.checkMobileNet()} />;
    return <VideoCover url={video.thumbnailUrl} />;
  };

  // The pane is positioned absolutely and takes no room in the layout, so the empty View reserves
  // its inline height. That height ignores full screen, which keeps the content below from
  // jumping.
  return (
    <>
      <View style={{ height: top + screen.width / RATIO }} />
      <View
        style={[styles.ground, { paddingTop: top }, isFullScreen && { bottom: 0, paddingBottom: bottom }]}
      >
        <View testID="pane" style={[{ width, height }, isFullScreen && styles.turned]}>
          <Pager
            ref={pager}
            count={isLive ? equipments.length : videos.length}
            isTurned={isFullScreen}
            renderPage={isLive ? cameraPage : videoPage}
            onSettled={index => model.settleOn(index)}
          />
          {equipments.length > 1 && (
            <CameraSelector
              count={equipments.length}
              selected={currentIndex}
              onSelect={index => pager.current?.animateToPage(index)}
            />
          )}
          {!isLive && videos.length > 1 && (
            <View style={styles.counter}>
              <Text style={styles.number}>
                {currentIndex + 1}
                <Text style={styles.total}>{`/${videos.length}`}</Text>
              </Text>
            </View>
          )}
          <IconButton
            label="返回"
            name={R.assetsImagesMineCameraBackBtn}
            size={32}
            onPress={() => void NavigatorUtils.maybePop(route)}
            style={styles.back}
          />
        </View>
      </View>
    </>
  );
}

/**
 * Stands in for a recording that is not the current page. It handles no taps: the player replaces
 * it when currentIndex reaches its page.
 */
const VideoCover = ({ url }: { url: string | null }) => (
  <View style={styles.cover}>
    <SitePicture url={url} />
    {ImageUtil.loadAssetImage(R.assetsImagesBuildingSiteBuildingVideoPlayIcon, {
      width: w(52),
      height: w(52),
    })}
  </View>
);

/**
 * A rotation does not affect layout, so the turned pane is still laid out wider than the screen.
 * Centring it in the ground makes it overflow equally on both sides, and the turn about its centre
 * then brings it into view. The counter ignores touches so that they reach the player beneath.
 */
const styles = scaledStyles(() => ({
  ground: {
    position: 'absolute',
    zIndex: 1,
    top: 0,
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: AppColors.black,
  },
  turned: { transform: [{ rotate: '90deg' }] },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  counter: {
    position: 'absolute',
    right: w(12),
    bottom: w(45),
    width: w(48),
    height: w(20),
    borderRadius: w(10),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#00000066',
    pointerEvents: 'none',
  },
  number: { color: '#FEFEFE', fontSize: sp(12), fontWeight: FontWeightExt.medium },
  total: { color: AppColors.greyCC },
  // The dark disc makes the white arrow visible on a bright picture.
  back: { position: 'absolute', left: w(12), top: w(6), borderRadius: w(16), backgroundColor: '#0000004D' },
}));
