import { createVideoPlayer, type VideoPlayer, VideoView } from 'expo-video';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import { Platform, StyleSheet, View } from 'react-native';

import { appLife } from '../app/app_life';
import { BaseVideoPlayer, type VideoValue, type VideoViewProps } from './base_video_player';
import { headphones } from './sound/headphones';
import { hearing } from './sound/hearing';
import { useRest } from './use_rest';

/** Seconds between two reports of the position. */
const INTERVAL = 0.25;
/** Milliseconds in which Android has silenced a player. */
const SILENCING_TIME = 200;
/** Milliseconds after which nothing more comes of a film's last order, or of its user's leaving the app. */
const SETTLING_TIME = 500;
/** An iPhone goes back in what it has loaded; Android would fetch a film anew for each time that it repeats itself. */
const isKept = (url: string) =>
  Platform.OS === 'android' && /^https?:[^?#]+\.(mp4|m4v|mov)([?#]|$)/i.test(url);
/**
 * What Android loads ahead of the picture: seconds and bytes. There films lie in the 256 MB that all of Java has, and by itself
 * each player would take up to 50 seconds, or 144 MB (DefaultLoadControl.java). What is loaded of a film that its user swipes
 * away is also lost from her data plan. An iPhone goes by the network, and a live has no 20 seconds ahead to wait for.
 */
const AHEAD = { preferredForwardBufferDuration: 20, maxBufferBytes: 32 << 20 };
/** Only the shape of the picture counts. */
const LOOK = { maxWidth: 64, maxHeight: 64 };

export class VideoPlayerController extends BaseVideoPlayer {
  private player: VideoPlayer | null = this.make();
  private isMuted = false;
  private isWaiting = hearing.areVideosResting;
  private uprightSize?: VideoValue['size'];
  private isRunning = false;
  /** The time at which it last came to a stand, or was paused. */
  private standsSince = Infinity;
  private unmuting?: ReturnType<typeof setTimeout>;
  /** The film stands at its end. The place that the system goes on reporting may lie a little before that. */
  private hasEnded = false;
  private hasLeft = false;
  /** What is kept of the film may be the page of a Wi-Fi that wants its guests to sign in first. */
  private hasFailed = false;
  /**
   * The system pauses a video when the user leaves the app, and leaves it so. Android forgets one that waits for data just
   * then, which would sound from her pocket.
   */
  private readonly stopFollowing = appLife.listen(state => {
    // What stands by now was stopped before her eyes. An iPhone's user is only about to leave.
    const isLeaving =
      Platform.OS === 'ios'
        ? state === 'inactive'
        : state === 'paused' && Date.now() - this.standsSince > SETTLING_TIME;
    const isStopped = isLeaving && !this.hasLeft && !this.isPlaying(this.value.isBuffering);
    if (state !== 'inactive') this.hasLeft = state === 'paused';
    if (!this.isWanted || !this.player) return;
    if (state === 'resumed' && !this.isWaiting) this.player.play();
    else if (isStopped) this.interrupt();
    else if (this.mustRest) this.player.pause();
  });

  /** A talk goes on at the loudspeaker. */
  private readonly stopWatching = headphones.onGone(() => this.place !== 'call' && this.interrupt());

  private readonly stopHearing = hearing.addListener(() => {
    if (this.isWaiting === hearing.areVideosResting) return;
    this.isWaiting = hearing.areVideosResting;
    if (!this.isWanted || this.hasEnded || !this.player) return;
    if (this.mustRest) this.player.pause();
    else this.player.play();
    this.change({ isPlaying: this.isPlaying(this.value.isBuffering) });
  });

  /** The system's own player. It has memory, a decoder and threads even while it rests, so one that is let go has none. */
  get native(): VideoPlayer {
    return (this.player ??= this.make());
  }

  private make() {
    const native = createVideoPlayer(null);
    if (Platform.OS === 'android') native.bufferOptions = AHEAD;
    native.timeUpdateEventInterval = INTERVAL;
    // A silent video leaves the music of other apps alone.
    native.audioMixingMode = 'auto';
    native.addListener('sourceLoad', ({ videoSource, duration, availableVideoTracks }) => {
      // To an iPhone's player what has failed has loaded too, and so may the nothing that it begins with.
      if (!videoSource || this.value.errorDescription !== null) return;
      // Of some lives it knows no size.
      const size = availableVideoTracks[0]?.size ?? this.value.size;
      this.change({ duration: native.isLive ? Infinity : duration * 1000, size });
      if (size.width > size.height && !native.isLive) void this.lookForUprightPicture();
    });
    native.addListener(
      'videoTrackChange',
      ({ videoTrack }) => videoTrack?.size && this.change({ size: this.uprightSize ?? videoTrack.size }),
    );
    native.addListener('playingChange', ({ isPlaying }) => {
      if (isPlaying && !this.mayPlay()) return native.pause();
      this.isRunning = isPlaying;
      this.standsSince = isPlaying ? Infinity : Date.now();
      this.change({ isPlaying: this.isPlaying(this.value.isBuffering) });
    });
    native.addListener('playToEnd', () => {
      this.hasEnded = !this.isLooping;
      this.change({ position: this.value.duration ?? 0 });
    });
    native.addListener('timeUpdate', ({ currentTime, bufferedPosition }) =>
      this.change({
        position: this.hasEnded ? this.value.position : currentTime * 1000,
        // The one stretch that is reported begins where the video plays.
        buffered: [{ start: currentTime * 1000, end: Math.max(currentTime, bufferedPosition) * 1000 }],
      }),
    );
    native.addListener('statusChange', ({ status, error }) => {
      this.hasFailed ||= status === 'error';
      this.change({
        isPlaying: this.isPlaying(status === 'loading'),
        isBuffering: status === 'loading',
        errorDescription: status === 'error' ? (error?.message ?? 'The video cannot be played') : null,
      });
    });
    if (this.isLooping) native.loop = true;
    if (this.isMuted) native.muted = true;
    return native;
  }

  /** A film from a phone names its sides as the camera lay, and not as they are seen. */
  private async lookForUprightPicture() {
    const picture = await this.firstPicture().catch(() => null);
    if (!picture || picture.width >= picture.height) return;
    const { width, height } = this.value.size;
    this.uprightSize = { width: Math.min(width, height), height: Math.max(width, height) };
    this.change({ size: this.uprightSize });
  }

  /**
   * On Android the player would fetch the film's beginning on the one thread that all of Expo's calls wait for: on a slow
   * network no other film could open meanwhile.
   */
  private async firstPicture() {
    if (Platform.OS === 'android') return getThumbnailAsync(this.url, { quality: 0 });
    return (await this.native.generateThumbnailsAsync(0, LOOK))[0];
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
    // Unlike a browser's, the system's player stays at the end.
    if (this.hasEnded) this.jump(0);
    if (!this.mustRest) this.native.play();
  }

  protected override async rest() {
    this.player?.pause();
    this.standsSince = Date.now();
    this.change({ isPlaying: false });
  }

  /** Android silences a player a moment later. If that is over by then, the player stays silent for good. */
  protected override setMuted(isMuted: boolean) {
    clearTimeout(this.unmuting);
    this.isMuted = isMuted;
    const { player } = this;
    if (!player) return;
    if (isMuted || !player.muted || Platform.OS === 'ios') player.muted = isMuted;
    else this.unmuting = setTimeout(() => (player.muted = false), SILENCING_TIME);
  }

  /** The headphones have gone, or the telephone has rung. Back in the app, its user would hear a film aloud. */
  private interrupt() {
    if (this.hasButton) void this.pause();
    else this.player?.pause();
  }

  /** On Android the buttons of headphones play any film that is open (MediaSessionUtils.kt), also one that nobody sees. */
  private mayPlay() {
    if (this.mustRest) return false;
    // What has begun just before it was paused tells so late.
    const hasStood = Date.now() - this.standsSince > SETTLING_TIME;
    if (!this.isWanted && hasStood && hearing.isHeard(this.place)) void this.play();
    return this.isWanted;
  }

  /** The user speaks, or looks at another app, or at none. Only a talk goes on then. */
  private get mustRest() {
    return this.isWaiting || (appLife.state === 'paused' && this.place !== 'call');
  }

  /** The system's player counts as paused while it waits for data, or for a recording; ours can be paused then. */
  private isPlaying(isBuffering: boolean) {
    return this.isRunning || ((isBuffering || this.isWaiting) && this.isWanted);
  }

  protected override open() {
    // A failure is reported as a status.
    this.hasEnded = false;
    const useCaching = isKept(this.url) && !this.hasFailed;
    this.native.replaceAsync({ uri: this.url, useCaching }).catch(() => {});
  }

  protected override shut() {
    clearTimeout(this.unmuting);
    this.player?.release();
    this.player = null;
    this.isRunning = false;
  }

  protected override jump(position: number) {
    this.hasEnded = false;
    this.native.currentTime = position / 1000;
    this.change({ position });
  }
}

/** The picture of a player. A player has one at a time. */
export function VideoPlayerView({ player, fit = 'contain' }: VideoViewProps<VideoPlayerController>) {
  if (useRest(player)) return null;
  return (
    <View style={styles.picture}>
      <VideoView
        player={player.native}
        nativeControls={false}
        contentFit={fit}
        // An iPhone would look for text in each picture that stands, and put a button of its own over it.
        allowsVideoFrameAnalysis={false}
        // The only kind that Android turns and cuts off with its surroundings. The other saves power, but lies behind the
        // window: in a swipe between two lives each would show through the place of the other.
        surfaceType="textureView"
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // Android reports a touch on a film as if the film began in the screen's corner. To a button around it the finger would
  // have slipped off, and the tap would do nothing.
  picture: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
