import type { Unsubscribe } from '@/platform/emitter';
import { hearing } from '@/platform/media/sound/hearing';

import { EzvizPlugin } from './ezviz_plugin';

/** Turns a camera's sound on and off: it is heard only if the user wants it and `hearing` allows its page to sound. */
export class CameraSound {
  private hasStream = false;
  private isOpen = false;
  private isAway = false;
  private end: Unsubscribe | null = null;

  constructor(
    private readonly page: object,
    private readonly isWanted: () => boolean,
  ) {}

  /** Call this when a stream has started: the SDK starts each stream with its sound on. */
  onStream() {
    this.hasStream = this.isOpen = true;
    this.leave();
    this.update();
  }

  /** To be called when `isWanted` has changed. */
  update() {
    if (!this.hasStream) return;
    if (!this.isWanted() || this.isAway) {
      this.leave();
      this.open(false);
    } else this.end ??= hearing.play(this.page, isHeard => this.open(isHeard));
  }

  /** Mutes the camera while the app is in the background. */
  setAway(isAway: boolean) {
    this.isAway = isAway;
    this.update();
  }

  /** Does not mute the camera: its stream ends with the view anyway. */
  dispose() {
    this.hasStream = false;
    this.leave();
  }

  private leave() {
    this.end?.();
    this.end = null;
  }

  private open(isOpen: boolean) {
    if (isOpen === this.isOpen) return;
    this.isOpen = isOpen;
    EzvizPlugin.setSound(isOpen);
  }
}
