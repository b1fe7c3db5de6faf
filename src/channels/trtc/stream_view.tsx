import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { type VideoPlayerController, VideoPlayerView } from '@/platform/media/video_player';
import { rtc } from '@/platform/rtc/rtc';
import { screen } from '@/platform/screen';

import type { Picture } from './engine';
import { loopVideo } from './loop_video';

const STILL = /\.(webp|jpe?g|png)(\?|$)/;
/** Rotations by the SDK's codes. For a quarter turn clockwise, the app sends 1 on iOS and 3 on Android. */
const TURNS = ['0deg', '90deg', '180deg', '90deg'];

/** The picture of a camera or a shared screen, on a black background. */
export function StreamView({ picture }: { picture: Picture | null }) {
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const { source, isMirrored = false, fit = 'cover', rotation = 0 } = picture ?? {};
  const size = rotation % 2 ? { width: height, height: width } : styles.whole;
  return (
    <View style={styles.frame} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      <View style={[size, rotation > 0 && { transform: [{ rotate: TURNS[rotation % TURNS.length]! }] }]}>
        {typeof source === 'object' && (
          <rtc.TrackView track={source} isMirrored={isMirrored} isAbove={width < screen.width / 2} />
        )}
        {typeof source === 'string' &&
          (STILL.test(source) ? (
            <Image
              source={{ uri: source }}
              resizeMode={fit === 'fill' ? 'stretch' : fit}
              style={styles.whole}
            />
          ) : (
            <LoopingVideo key={source} url={source} fit={fit} />
          ))}
      </View>
    </View>
  );
}

/** Silent: `RemoteMember` plays the sound, since a member is heard even without a view. */
function LoopingVideo({ url, fit }: { url: string; fit: Picture['fit'] | 'cover' }) {
  const [player, setPlayer] = useState<VideoPlayerController | null>(null);
  useEffect(() => {
    const video = loopVideo(url, 'silent');
    video.addListener(() => setPlayer(video));
    return () => video.dispose();
  }, [url]);
  return player && <VideoPlayerView player={player} fit={fit} />;
}

const styles = StyleSheet.create({
  frame: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: '#000000',
  },
  whole: { width: '100%', height: '100%' },
});
