import { createVideoPlayer, type VideoPlayer, VideoView } from 'expo-video';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import { Platform, StyleSheet, View } from 'react-native';

import { appLife } from '../app/app_life';
import { BaseVideoPlayer, type VideoValue, type VideoViewProps } from './base_video_player';
import { headphones } from './sound/headphones';
import { hearing } from './sound/hearing';
import { useRest } from './use_rest';

/** Seconds between two `timeUpdate` events. */
const INTERVAL = 0.25;
/** Milliseconds until muting has taken effect on Android. */
const SILENCING_TIME = 200;
/**
 * Milliseconds in which late events of the native player may still arrive after `pause()` or after the app went to the
 * background.
 */
const SETTLING_TIME = 500;
/** Milliseconds by which the reported position may lie before the end of a video that has ended. */
const END_TIME = 500;
/**
 * Whether expo-video should cache the video. Without its cache Android downloads a looping video again for each
 * repetition; iOS replays its own buffer.
 */
const shouldCache = (url: string) =>
  Platform.OS === 'android' && /^https?:[^?#]+\.(mp4|m4v|mov)([?#]|$)/i.test(url);
/**
 * How much Android buffers ahead, in seconds and bytes. Its buffers share the 256 MB of the Java heap, and by default
 * each player may fill 50 seconds or 144 MB (media3's DefaultLoadControl.java). Buffering less also saves mobile data
 * when the user swipes on. Not for iOS, which adapts to the network: on a live stream it would wait for 20 seconds that
 * do not exist yet.
 */
const AHEAD = { preferredForwardBufferDuration: 20, maxBufferBytes: 32 << 20 };
/** Size of the thumbnail, of which only the aspect ratio is needed. */
const THUMBNAIL_SIZE = { maxWidth: 64, maxHeight: 64 };

export class VideoPlayerController extends BaseVideoPlayer {
  private player: VideoPlayer | null = this.make();
  private isMuted = false;
  private isBlockedByRecording = hearing.mustVideosPause;
  private uprightSize?: VideoValue['size'];
  private isRunning = false;
  /** Whether the native player's status is "loading". */
  private isLoading = false;
  /** When the native player last stopped, or `pause()` was last called. Infinity while it plays. */
  private stoppedAt = Infinity;
  private unmuting?: ReturnType<typeof setTimeout>;
  /**
   * True after the end of the video, and after a jump there. The reported position does not tell that: it may lie
   * slightly before the end.
   */
  private hasEnded = false;
  private hasLeftApp = false;
  /**
   * True after an error. The cache is then bypassed: it may hold the sign-in page of a public Wi-Fi instead of the
   * video.
   */
  private hasFailed = false;
  /**
   * Pauses the video when the user leaves the app, and resumes it on return. expo-video never resumes videos, and on
   * Android it does not pause those that are buffering at that moment (VideoManager.kt).
   */
  private readonly stopFollowing = appLife.listen(state => {
    // Already paused before the app went to the background (headphones, phone call): don't resume it. iOS reports
    // `inactive` before expo-video pauses the video, Android reports `paused` only afterwards.
    const isLeaving =
      Platform.OS === 'ios'
        ? state === 'inactive'
        : state === 'paused' && Date.now() - this.stoppedAt > SETTLING_TIME;
    const isStopped = isLeaving && !this.hasLeftApp && !this.motionIn(this.value).isPlaying;
    if (state !== 'inactive') this.hasLeftApp = state === 'paused';
    if (!this.isWanted || !this.player) return;
    if (state === 'resumed' && !this.isBlockedByRecording) this.player.play();
    else if (isStopped) this.interrupt();
    else if (this.mustRest) this.player.pause();
  });

  /** When headphones are unplugged, a call continues on the speaker; other videos pause. */
  private readonly stopWatching = headphones.onGone(() => this.place !== 'call' && this.interrupt());

  private readonly stopHearing = hearing.addListener(() => {
    if (this.isBlockedByRecording === hearing.mustVideosPause) return;
    this.isBlockedByRecording = hearing.mustVideosPause;
    if (!this.isWanted || this.hasEnded || !this.player) return;
    if (this.mustRest) this.player.pause();
    else this.player.play();
    this.change({});
  });

  /**
   * The native player, created on demand. Even a paused one takes memory, a decoder and threads, so `unload` releases
   * it.
   */
  get native(): VideoPlayer {
    return (this.player ??= this.make());
  }

  private make() {
    const native = createVideoPlayer(null);
    if (Platform.OS === 'android') native.bufferOptions = AHEAD;
    native.timeUpdateEventInterval = INTERVAL;
    // Lets other apps' music go on while the video is muted.
    native.audioMixingMode = 'auto';
    native.addListener('sourceLoad', ({ videoSource, duration, availableVideoTracks }) => {
      // iOS also fires `sourceLoad` after an error and for the initial null source (expo-video's
      // VideoPlayerObserver.swift).
      if (!videoSource || this.value.errorDescription !== null) return;
      // Some live streams report no video tracks.
      const size = availableVideoTracks[0]?.size ?? this.value.size;
      this.change({ duration: native.isLive ? Infinity : duration * 1000, size });
      if (size.width > size.height && !native.isLive) void this.correctRotatedSize();
    });
    native.addListener(
      'videoTrackChange',
      ({ videoTrack }) => videoTrack?.size && this.change({ size: this.uprightSize ?? videoTrack.size }),
    );
    native.addListener('playingChange', ({ isPlaying }) => {
      if (isPlaying && !this.mayPlay()) return native.pause();
      this.isRunning = isPlaying;
      this.stoppedAt = isPlaying ? Infinity : Date.now();
      this.change({});
    });
    native.addListener('playToEnd', () => {
      this.hasEnded = !this.isLooping;
      // Otherwise Android would resume the video after a jump back.
      if (this.hasEnded) native.pause();
      this.change({ position: this.value.duration ?? 0 });
    });
    native.addListener('timeUpdate', ({ currentTime, bufferedPosition }) =>
      this.change({
        position: this.hasEnded ? this.value.position : currentTime * 1000,
        // expo-video reports only the end of the range that it has buffered from the current position.
        buffered: [{ start: currentTime * 1000, end: Math.max(currentTime, bufferedPosition) * 1000 }],
      }),
    );
    native.addListener('statusChange', ({ status, error }) => {
      this.hasFailed ||= status === 'error';
      this.isLoading = status === 'loading';
      this.change({
        errorDescription: status === 'error' ? (error?.message ?? 'The video cannot be played') : null,
      });
    });
    if (this.isLooping) native.loop = true;
    if (this.isMuted) native.muted = true;
    return native;
  }

  /**
   * expo-video ignores the rotation of videos that a phone has recorded upright, and reports width and height swapped.
   * A thumbnail has the right orientation.
   */
  private async correctRotatedSize() {
    const picture = await this.takeThumbnail().catch(() => null);
    if (!picture || picture.width >= picture.height) return;
    const { width, height } = this.value.size;
    this.uprightSize = { width: Math.min(width, height), height: Math.max(width, height) };
    this.change({ size: this.uprightSize });
  }

  /**
   * On Android `generateThumbnailsAsync` downloads the start of the video on the thread that all of Expo's async
   * functions share. On a slow network no other video could open meanwhile.
   */
  private async takeThumbnail() {
    if (Platform.OS === 'android') return getThumbnailAsync(this.url, { quality: 0 });
    // Not at 0, where a video whose picture starts a little later than its sound has no frame.
    return (await this.native.generateThumbnailsAsync(1, THUMBNAIL_SIZE))[0];
  }

  protected override repeat(isLooping: boolean) {
    if (this.player) this.player.loop = isLooping;
  }

  override dispose() {
    super.dispose();
    clearTimeout(this.unmuting);
    this.stopFollowing();
    this.stopWatching();
    this.stopHearing();
    this.player?.release();
  }

  protected override async start() {
    // Unlike a browser's video element, the native player does not restart by itself after the end.
    if (this.hasEnded) this.jump(0);
    if (!this.mustRest) this.native.play();
    // A player that is loading already fires no event.
    if (this.isLoading) this.change({});
  }

  protected override async rest() {
    this.player?.pause();
    this.stoppedAt = Date.now();
    this.change({});
  }

  /**
   * Unmutes an Android player only after a delay, because muting is asynchronous there. If expo-video learns of the
   * volume 0 after `muted` is false again, it keeps that volume for good (`onVolumeChanged` in its VideoPlayer.kt).
   */
  protected override setMuted(isMuted: boolean) {
    clearTimeout(this.unmuting);
    this.isMuted = isMuted;
    const { player } = this;
    if (!player) return;
    if (isMuted || !player.muted || Platform.OS === 'ios') player.muted = isMuted;
    else this.unmuting = setTimeout(() => (player.muted = false), SILENCING_TIME);
  }

  /**
   * Pauses after the headphones were unplugged or a phone call came in. If the user can resume the video with a button,
   * it also stays paused on return to the app, where it would play through the loudspeaker.
   */
  private interrupt() {
    if (this.hasButton) void this.pause();
    else this.player?.pause();
  }

  /**
   * Whether a native player that has just started may go on. On Android the play button of headphones starts any open
   * video (expo-video's MediaSessionUtils.kt), also one on a covered page.
   */
  private mayPlay() {
    if (this.mustRest) return false;
    // A play event may arrive after `pause()`. Only a later one comes from the headphones, and counts as the user's
    // wish.
    const hasStood = Date.now() - this.stoppedAt > SETTLING_TIME;
    if (!this.isWanted && hasStood && hearing.isHeard(this.place)) void this.play();
    return this.isWanted;
  }

  /** True while the app records on iOS, and in the background, where only the video of a call plays on. */
  private get mustRest() {
    return this.isBlockedByRecording || (appLife.state === 'paused' && this.place !== 'call');
  }

  protected override change(part: Partial<VideoValue>) {
    super.change({ ...part, ...this.motionIn({ ...this.value, ...part }) });
  }

  /**
   * The native player counts as paused while it buffers or while a recording blocks it. Here it counts as playing, so
   * that the user can pause it. On iOS the status "loading" may only mean that the buffer is empty, as it is at the end
   * of a video, and after some jumps although the picture moves (expo-video's VideoPlayerObserver.swift). A looping
   * video also stops there for a moment at its end.
   */
  private motionIn({ duration, position }: VideoValue) {
    const isAtEnd = Platform.OS === 'ios' && duration !== null && position >= duration - END_TIME;
    const isBuffering = this.isLoading && this.isWanted && !this.isRunning && !isAtEnd;
    const goesOn =
      this.isRunning || isBuffering || this.isBlockedByRecording || (this.isLoading && this.isLooping);
    return { isBuffering, isPlaying: this.isWanted && goesOn };
  }

  protected override open() {
    this.hasEnded = false;
    const useCaching = shouldCache(this.url) && !this.hasFailed;
    // Ignored here: the event `statusChange` reports the failure too.
    this.native.replaceAsync({ uri: this.url, useCaching }).catch(() => {});
  }

  protected override shut() {
    clearTimeout(this.unmuting);
    this.player?.release();
    this.player = null;
    this.isRunning = false;
    this.isLoading = false;
  }

  protected override jump(position: number) {
    const { duration } = this.value;
    // Callers may round the position down to a whole millisecond.
    this.hasEnded = position > duration! - 1;
    this.native.currentTime = position / 1000;
    // Otherwise the player would resume once the end has loaded, and `mayPlay` would take that for the user's wish.
    if (this.hasEnded && !this.isLooping) this.native.pause();
    this.change({ position: this.hasEnded ? duration! : position });
  }
}

/** Shows a player's video. Only one view can show the same player at a time. */
export function VideoPlayerView({ player, fit = 'contain' }: VideoViewProps<VideoPlayerController>) {
  if (useRest(player)) return null;
  return (
    <View style={styles.picture}>
      <VideoView
        player={player.native}
        nativeControls={false}
        contentFit={fit}
        // iOS would search paused frames for text, and lay a button over the video.
        allowsVideoFrameAnalysis={false}
        // On Android, only a TextureView moves with its parents and is clipped by them. A SurfaceView would save power,
        // but during a swipe between two live streams each would show in the place of the other.
        surfaceType="textureView"
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // Android reports a touch on a VideoView as if the view began in the screen's corner. A button around the video would
  // think that the finger has slid off, and ignore the tap.
  picture: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
