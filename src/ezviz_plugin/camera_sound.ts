import type { Unsubscribe } from '@/platform/emitter';
import { hearing } from '@/platform/media/sound/hearing';

import { EzvizPlugin } from './ezviz_plugin';

/** The sound of the camera on one page. It is on while the stream runs, the user wants it and the page may be heard. */
export class CameraSound {
  private hasStream = false;
  private isOpen = false;
  private isAway = false;
  private end: Unsubscribe | null = null;

  constructor(
    private readonly page: object,
    private readonly isWanted: () => boolean,
  ) {}

  /** The SDK begins each stream with its sound on. */
  onStream() {
    this.hasStream = this.isOpen = true;
    this.leave();
    this.update();
  }

  /** The user has changed her mind. */
  update() {
    if (!this.hasStream) return;
    if (!this.isWanted() || this.isAway) {
      this.leave();
      this.open(false);
    } else this.end ??= hearing.play(this.page, isHeard => this.open(isHeard));
  }

  /** While the app is away. */
  setAway(isAway: boolean) {
    this.isAway = isAway;
    this.update();
  }

  /** The stream ends with its view, and takes its sound along. */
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
