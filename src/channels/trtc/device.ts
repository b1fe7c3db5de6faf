import { rtc } from '@/platform/rtc/rtc';
import type { Capture, Source } from '@/platform/rtc/rtc_types';

/** The microphone or the camera. Only the latest `use` counts: a stop followed at once by a start leaves it on. */
export class Device {
  capture: Capture | null = null;
  wanted: Source | null = null;
  private running: Source | null = null;
  private work = Promise.resolve();

  constructor(
    private readonly onChanged: () => void,
    private readonly onFailed: (error: unknown) => void,
  ) {}

  use(source: Source | null) {
    this.wanted = source;
    this.work = this.work.then(() => this.follow());
  }

  private async follow() {
    const { wanted } = this;
    if (wanted === this.running) return;
    // Phones cannot run two cameras at once.
    this.capture?.stop();
    this.capture = this.running = null;
    if (wanted) {
      try {
        const capture = await rtc.capture(wanted);
        if (wanted !== this.wanted) return capture.stop();
        this.capture = capture;
        this.running = wanted;
      } catch (error) {
        this.onFailed(error);
      }
    }
    this.onChanged();
  }
}
