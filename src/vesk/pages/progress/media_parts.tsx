import { Pressable, StyleSheet, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { ImageUtil, ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

import { R } from '../../res/r';

/** A picture of a site that fills its parent. The server scales it to `targetWidth`, to save traffic. */
export const SitePicture = ({ url, targetWidth = 720 }: { url: string | null; targetWidth?: number }) => (
  <View style={StyleSheet.absoluteFill}>
    {NetworkImageUtil.loadNetworkImage(url, {
      fit: 'cover',
      useOriginImg: false,
      scaleType: ScaleType.scaleByWidth,
      targetWidth,
    })}
  </View>
);

/** The cover of a video, with a play button. */
export const VideoCoverButton = ({ url, onPlay }: { url: string | null; onPlay: () => void }) => (
  <Pressable accessibilityRole="button" accessibilityLabel="播放视频" onPress={onPlay} style={styles.cover}>
    <SitePicture url={url} />
    <View style={styles.badge}>
      {ImageUtil.loadAssetImage(R.assetsImagesMineIcLivePlayStop, { width: w(22), height: w(22) })}
    </View>
  </Pressable>
);

/** The stamp in the corner of a card whose work is done. */
export const DoneStamp = () => (
  <View accessible accessibilityRole="image" accessibilityLabel="已完成" style={styles.stamp}>
    {ImageUtil.loadAssetImage(R.assetsImagesMineIcBuildDone, { width: w(62), height: w(46) })}
  </View>
);

const styles = scaledStyles(() => ({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  badge: {
    width: w(32),
    height: w(32),
    borderRadius: w(16),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#0000004D',
  },
  stamp: { position: 'absolute', top: 0, right: 0, pointerEvents: 'none' },
}));
