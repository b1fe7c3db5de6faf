import { clamp } from '@/platform/clamp';
import { levels } from '@/platform/device/levels';
import type { Levels } from '@/platform/device/levels_types';
import { ChangeNotifier } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import type { BaseVideoPlayer } from '@/platform/media/base_video_player';
import { formatDuration } from '@/video_controls/video_utils';

type LevelKind = keyof Levels;

const HIDE_DELAY = 4000;
const LEVEL_DELAY = 2000;

const note = (error: unknown) => LogUtil.v(`level: ${String(error)}`);

/** "01:05", and "3:02:05" from one hour on. */
export const clockText = (milliseconds: number) =>
  milliseconds < 0 ? '-: negtive' : formatDuration(milliseconds).replace(/^0(?=\d:\d\d:)/, '');

/** The state of the controls over a video. Volume and brightness are restored when it is disposed. */
export class VideoPanelModel extends ChangeNotifier {
  isHidden = true;
  /** Target of the current drag on the progress bar, in milliseconds. */
  seekPosition: number | null = null;
  /** The level that the current drag changes; null until its value has been read. */
  held: { kind: LevelKind; value: number } | null = null;
  showsLevel = false;

  private readonly borrowed = new Map<LevelKind, number>();
  private drags = 0;
  private hideTimer?: ReturnType<typeof setTimeout>;
  private levelTimer?: ReturnType<typeof setTimeout>;

  constructor(private readonly player: BaseVideoPlayer) {
    super();
    // iOS answers the first request for the volume with 0. Make it now, so that a drag gets the real volume.
    levels.volume.read().catch(note);
  }

  toggle() {
    if (this.isHidden) this.restartHideTimer();
    this.isHidden = !this.isHidden;
    this.notifyListeners();
  }

  dragSeek(position: number) {
    this.restartHideTimer();
    this.seekPosition = position;
    this.notifyListeners();
  }

  endSeek() {
    if (this.seekPosition !== null) void this.player.seekTo(Math.trunc(this.seekPosition));
    this.seekPosition = null;
    this.notifyListeners();
  }

  /** A drag on the right half changes the volume, one on the left half or exactly in the middle the brightness. */
  async startLevelDrag(x: number, width: number) {
    const kind = x > width / 2 ? 'volume' : 'brightness';
    const drag = ++this.drags;
    this.showsLevel = true;
    clearTimeout(this.levelTimer);
    this.levelTimer = setTimeout(() => {
      this.showsLevel = false;
      this.notifyListeners();
    }, LEVEL_DELAY);

    const value = await levels[kind].read().catch(note);
    if (typeof value !== 'number' || drag !== this.drags) return;
    if (!this.borrowed.has(kind)) this.borrowed.set(kind, value);
    this.held = { kind, value };
    this.notifyListeners();
  }

  /** `share` is how far the finger has moved down, as a fraction of the height. */
  dragLevel(share: number) {
    if (!this.held) return;
    const { kind, value } = this.held;
    this.held = { kind, value: clamp(value - share, 0, 1) };
    levels[kind].set(this.held.value).catch(note);
    this.notifyListeners();
  }

  endLevelDrag() {
    this.drags++;
    this.held = null;
    this.notifyListeners();
  }

  override dispose() {
    super.dispose();
    this.endLevelDrag();
    clearTimeout(this.hideTimer);
    clearTimeout(this.levelTimer);
    for (const [kind, before] of this.borrowed) levels[kind].giveBack(before).catch(note);
    this.borrowed.clear();
  }

  private restartHideTimer() {
    clearTimeout(this.hideTimer);
    this.hideTimer = setTimeout(() => {
      this.isHidden = true;
      this.notifyListeners();
    }, HIDE_DELAY);
  }
}
