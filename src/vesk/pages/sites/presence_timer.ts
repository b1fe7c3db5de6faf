import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

const SECONDS = 3;

/** Tells the analytics every few seconds that the user is still on a page. */
export class PresenceTimer {
  private timer?: ReturnType<typeof setInterval>;

  constructor(
    private readonly eventId: string,
    private readonly attributes: Record<string, string | null> = {},
  ) {}

  start() {
    this.stop();
    const report = () =>
      VeskEventTracker.trackCustomEvent(this.eventId, { duration_var: String(SECONDS), ...this.attributes });
    this.timer = setInterval(report, SECONDS * 1000);
  }

  stop() {
    clearInterval(this.timer);
  }
}
