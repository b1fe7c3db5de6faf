/*
 * Shows a shot that has been taken, at the aspect ratio of the phone's position, with buttons to
 * discard or accept it. A missing duration marks a photo; otherwise a looping video is shown. The
 * answer goes to the parent, which retakes or closes.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { LogUtil } from '@/platform/log_util';
import { VideoPlayerController, VideoPlayerView } from '@/platform/media/video_player';
import { files } from '@/platform/storage/files';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useRoute } from '@/vesk_base/widgets/scope';

import { imContext } from '../../../im_context';
import { LocalPicture } from '../../../widgets/local_picture';
import { CameraButton } from './camera_button';
import type { Shot } from './camera_view_model';

interface Props {
  shot: Shot;
  /** A video plays only while the page is visible. */
  isInSight: boolean;
  /**
   * True to use the shot, false to take another.
   */
  onAnswer: (isWanted: boolean) => void;
}

/** Shows the photo or video, and asks the user whether to use it. */
export const ShotReview = ({ shot: { path, isUpright, duration }, isInSight, onAnswer }: Props) => (
  <View style={styles.page}>
    <View style={{ aspectRatio: isUpright ? 9 / 16 : 16 / 9, maxHeight: '100%', width: '100%' }}>
      {duration === null ? <LocalPicture path={path} /> : isInSight && <RecordedVideoWidget path={path} />}
    </View>
    <View style={styles.bar}>
      <View style={styles.cell}>
        <CameraButton name="重拍" isRound color={AppColors.grey33} onPress={() => onAnswer(false)} />
      </View>
      <View style={styles.cell} />
      <View style={styles.cell}>
        <CameraButton name="完成" isRound color={imContext.primaryColor} onPress={() => onAnswer(true)} />
      </View>
    </View>
  </View>
);

/**
 * Mounted only while the page is in sight, so hiding the page disposes the player and showing it
 * again creates a new one.
 */
function RecordedVideoWidget({ path }: { path: string }) {
  const route = useRoute();
  const [player, setPlayer] = useState<VideoPlayerController>();
  useEffect(() => {
    let made: VideoPlayerController | undefined;
    // Covers an unmount or a new path while the address is still being looked up. Cleanup has no
    // player to dispose of at that moment, so `play` must stop before it creates one.
    let isWanted = true;
    const play = async () => {
      const address = await files.addressOf(path);
      if (!isWanted) return;
      made = new VideoPlayerController(address, route);
      // Set before the player is initialized, so its view can mount while the video loads.
      setPlayer(made);
      await made.initialize();
      made.setLooping(true);
      await made.play();
    };
    // A failure is only logged; the user can still answer with the buttons.
    play().catch(error => LogUtil.v(error));
    return () => {
      isWanted = false;
      made?.dispose();
    };
  }, [path, route]);
  // Draws nothing until the address is known.
  return player && <VideoPlayerView player={player} />;
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center' },
  bar: { position: 'absolute', left: 0, right: 0, bottom: 0, height: '33.3%', flexDirection: 'row' },
  cell: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
