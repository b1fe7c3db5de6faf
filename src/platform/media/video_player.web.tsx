import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { BaseVideoPlayer, type VideoViewProps } from './base_video_player';
import type { Place } from './sound/hearing';
import { useRest } from './use_rest';
import { feedVideo } from './video_feed.web';

/** Events after which `value` may have changed. */
const EVENTS = [
  'canplay',
  'durationchange',
  'ended',
  'error',
  'loadedmetadata',
  'pause',
  'play',
  'playing',
  'progress',
  'resize',
  'seeked',
  'seeking',
  'timeupdate',
  'waiting',
] as const;

/** Owns a `<video>` element, which can load and play before it is attached to the page. */
export class VideoPlayerController extends BaseVideoPlayer {
  readonly element = document.createElement('video');
  private endFeed?: () => void;
  private isMuted = false;
  /** Browsers play only muted videos before the user's first click or key press. Until then the video is muted. */
  private awaitsPress = false;

  constructor(url: string, place: Place) {
    super(url, place);
    this.element.playsInline = true;
    for (const event of EVENTS) this.element.addEventListener(event, () => this.read());
  }

  protected override repeat(isLooping: boolean) {
    this.element.loop = isLooping;
  }

  override dispose() {
    super.dispose();
    this.shut();
  }

  protected override async start() {
    try {
      await this.element.play();
    } catch (error) {
      if ((error as DOMException).name !== 'NotAllowedError' || this.element.muted) return;
      this.awaitPress(true);
      atNextPress(() => this.awaitPress(false));
      await this.start();
    }
  }

  protected override async rest() {
    this.element.pause();
  }

  protected override setMuted(isMuted: boolean) {
    this.isMuted = isMuted;
    this.element.muted = isMuted || this.awaitsPress;
  }

  protected override shut() {
    this.endFeed?.();
    this.endFeed = undefined;
  }

  protected override open() {
    this.shut();
    this.endFeed = feedVideo(this.element, this.url, errorDescription => this.change({ errorDescription }));
  }

  protected override jump(position: number) {
    this.element.currentTime = position / 1000;
  }

  private awaitPress(awaitsPress: boolean) {
    this.awaitsPress = awaitsPress;
    this.setMuted(this.isMuted);
  }

  private read() {
    const { element } = this;
    const { buffered, currentTime, duration, error, paused, readyState } = element;
    this.change({
      duration: readyState >= element.HAVE_METADATA ? duration * 1000 : null,
      position: currentTime * 1000,
      buffered: Array.from({ length: buffered.length }, (_, index) => ({
        start: buffered.start(index) * 1000,
        end: buffered.end(index) * 1000,
      })),
      size: { width: element.videoWidth, height: element.videoHeight },
      isPlaying: !paused,
      isBuffering: !paused && readyState < element.HAVE_FUTURE_DATA,
      ...(error && { errorDescription: error.message || `Media error ${error.code}` }),
    });
  }
}

function atNextPress(action: () => void) {
  const presses = ['click', 'keydown'];
  const onPress = () => {
    for (const it of presses) window.removeEventListener(it, onPress, { capture: true });
    action();
  };
  for (const it of presses) window.addEventListener(it, onPress, { capture: true });
}

/** Shows a player's video. Only one view can show the same player at a time. */
export function VideoPlayerView({ player, fit = 'contain' }: VideoViewProps<VideoPlayerController>) {
  useRest(player);
  const frame = useRef<View>(null);
  useLayoutEffect(() => {
    const { element } = player;
    Object.assign(element.style, { width: '100%', height: '100%', objectFit: fit });
    (frame.current as unknown as HTMLElement).append(element);
    return () => element.remove();
  }, [player, fit]);
  return <View ref={frame} style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]} />;
}
