import { useEffect } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { ControlledVideoPlayer } from '@/video_controls/controlled_video_player';
import { MutantVideoLoadingWidget } from '@/video_controls/mutant_video_loading_widget';
import { VideoErrorView } from '@/video_controls/video_error_view';

import type { Video } from '../../entity/progress/online_watcher_progress_entity';
import { BpVideoControlBar } from '../../widgets/video/bp_video_control_bar';
import { openFullScreen } from '../../widgets/video/open_full_screen';
import { useInlineFilm } from '../progress/use_inline_film';

/** A recording of a site. It starts to play when it is mounted; a tap on it opens the full screen. */
export function VideoPlayerWidget({ video, onPlaying }: { video: Video; onPlaying: () => void }) {
  const url = video.fileUrl ?? '';
  const { film, state, controller } = useInlineFilm({
    url,
    aspectRatio: 16 / 9,
    customControls: <BpVideoControlBar videoUrl={url} />,
    onPlaying,
  });
  useEffect(() => film.play(), [film]);

  const expand = async () => {
    film.pause();
    await openFullScreen(url);
    if (film.controller) film.play();
  };

  if (state === 'failed') return <VideoErrorView onRetry={() => film.play()} />;
  if (state !== 'open' || !controller) return <MutantVideoLoadingWidget />;
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={() => void expand()} style={StyleSheet.absoluteFill}>
      <ControlledVideoPlayer controller={controller} />
    </Pressable>
  );
}
