/*
 * Connects the player of one card to the page's model, whose `playIndex` names the card that may
 * play. Taps and the start of playback claim that index, and effects then play or pause each card
 * accordingly. What is shown follows the player: a cover without a controller, a loading sign
 * while it opens, then the video.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { useModel, useSelector } from '@/vesk_base/widgets/provider_widget';
import { ControlledVideoPlayer } from '@/video_controls/controlled_video_player';
import { MutantVideoLoadingWidget } from '@/video_controls/mutant_video_loading_widget';

import type { Video } from '../../entity/progress/online_watcher_progress_entity';
import { BpVideoControlBar } from '../../widgets/video/bp_video_control_bar';
import { BuildProgressPageVM } from './build_progress_page_vm';
import { VideoCoverButton, SitePicture } from './media_parts';
import { useInlineVideo } from './use_inline_video';

/** A card that is more than this many stages away from the current one releases its player. */
const KEPT_AROUND = 2;

/** The video on the card of a stage. It plays after a tap, or when its card is at the top as scrolling ends. */
export function OlWatcherVideoPlayerWidget({ index, video }: { index: number; video: Video }) {
  const model = useModel(BuildProgressPageVM);
  const url = video.fileUrl ?? '';
  const { playback, state, controller } = useInlineVideo({
    url,
    customControls: <BpVideoControlBar videoUrl={url} />,
    // Playback can also start from the player's own controls, which bypass `play` below; claiming
    // here makes the model aware of that too.
    onPlayStart: () => model.claimPlayer(index),
  });
  const isChosen = useSelector(model, it => it.playIndex === index);
  // For card 5, a current index of 7 keeps the player, as the distance is 2, and 8 releases it.
  // The chosen card keeps its player at any distance.
  const isFar = useSelector(model, it => Math.abs(it.currentIndex - index) > KEPT_AROUND && !isChosen);

  useEffect(() => {
    if (isFar) playback.release();
  }, [playback, isFar]);

  useEffect(() => {
    if (isChosen) playback.play();
    else playback.pause();
  }, [playback, isChosen]);

  // Calls `play` directly as well, because after a failed opening this card may still be the
  // chosen one. Claiming it again would then change nothing, and the effect above would not run.
  const play = () => {
    model.claimPlayer(index);
    playback.play();
  };

  if (!controller) return <VideoCoverButton url={video.thumbnailUrl} onPlay={play} />;
  if (state === 'open') return <ControlledVideoPlayer controller={controller} />;
  return (
    <View style={styles.opening}>
      <SitePicture url={video.thumbnailUrl} />
      <View style={styles.loading}>
        <MutantVideoLoadingWidget />
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  opening: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  loading: { width: w(60), height: w(60), borderRadius: w(8), backgroundColor: '#21212133' },
}));
