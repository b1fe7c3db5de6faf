import { useEffect } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { ControlledVideoPlayer } from '@/video_controls/controlled_video_player';
import { MutantVideoLoadingWidget } from '@/video_controls/mutant_video_loading_widget';
import { VideoErrorView } from '@/video_controls/video_error_view';

import type { Video } from '../../entity/progress/online_watcher_progress_entity';
import { BpVideoControlBar } from '../../widgets/video/bp_video_control_bar';
import { openFullScreen } from '../../widgets/video/open_full_screen';
import { useInlineVideo } from '../progress/use_inline_video';

/** A recording of a site. It starts to play when it is mounted; a tap on it opens the full screen. */
export function VideoPlayerWidget({ video, onPlaying }: { video: Video; onPlaying: () => void }) {
  const url = video.fileUrl ?? '';
  const { playback, state, controller } = useInlineVideo({
    url,
    aspectRatio: 16 / 9,
    customControls: <BpVideoControlBar videoUrl={url} />,
    onPlaying,
  });
  useEffect(() => playback.play(), [playback]);

  const expand = async () => {
    playback.pause();
    await openFullScreen(url);
    if (playback.controller) playback.play();
  };

  if (state === 'failed') return <VideoErrorView onRetry={() => playback.play()} />;
  if (state !== 'open' || !controller) return <MutantVideoLoadingWidget />;
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={() => void expand()} style={StyleSheet.absoluteFill}>
      <ControlledVideoPlayer controller={controller} />
    </Pressable>
  );
}
