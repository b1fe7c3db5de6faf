import { onReturn } from '@/platform/app/on_return';
import { connectivity } from '@/platform/device/connectivity';
import type { Unsubscribe } from '@/platform/emitter';
import { afterPaint } from '@/platform/view/frame';
import { VeskBaseApi } from '@/vesk_base/api/vesk_base_api';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { NetStatus, NetStatusWatcher, reachPlatform } from '@/vesk_base/utils/net_status_watcher';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { VeskApplication } from '@/vesk_base/vesk_application';
import {
  loadingLayerRouteName,
  PopResultEntity,
  PopType,
} from '@/vesk_base/widgets/loading/loading_progress';

import { keepOfflinePictures } from '../../app/offline_pictures';

/** Seconds between two checks whether the platform is reachable. */
const INTERVAL = 15;

/** Milliseconds from an unanswered request to the first probe. The delay then doubles, up to `INTERVAL`. */
const FIRST_PROBE = 1000;
/** Milliseconds after a probe in which another unanswered request does not reset the back-off. */
const SAME_OUTAGE = 30_000;

/** Watches whether the platform is reachable. After an outage, failed pages, pictures and requests are retried. */
export class NetworkBinding {
  private isAvailable = true;
  private isConnected = true;
  private isWatching = false;
  private stops: Unsubscribe[] = [];
  private probe: ReturnType<typeof setTimeout> | null = null;
  private probeDelay = 0;
  private probedAt = -Infinity;

  constructor(private readonly onReturn: () => void) {}

  start() {
    this.isWatching = true;
    const watcher = NetStatusWatcher.getInstance();
    watcher.addNetStatusListener(this);
    watcher.setRequestInterval(INTERVAL);
    watcher.initNetObserver();
    this.stops = [
      connectivity.listen(connection => {
        const wasConnected = this.isConnected;
        this.isConnected = connection !== 'none';
        if (this.isConnected && !wasConnected) this.retryFailed();
      }),
      VeskBaseApi.unanswered.listen(() => this.probeSoon()),
      // On each return to the app: the picture servers alone may have been down, which none of the checks notices.
      onReturn(() => NetworkImageUtil.retryFailed()),
    ];
    afterPaint(() => void keepOfflinePictures());
  }

  dispose() {
    this.isWatching = false;
    for (const stop of this.stops) stop();
    this.endProbe();
  }

  netStatusCallback(status: NetStatus) {
    if (!this.isWatching) return;
    if (status === NetStatus.NetDisable) {
      this.isAvailable = false;
      closeLoading();
    } else if (!this.isAvailable) this.endOutage();
  }

  private endOutage() {
    this.retryFailed();
    if (!this.isAvailable) this.onReturn();
    this.isAvailable = true;
  }

  /** Retries what has failed during an outage. */
  private retryFailed() {
    this.endProbe();
    NetworkImageUtil.retryFailed();
    VeskApplication.eventBus.fire(new NetworkReturnedEvent());
  }

  /**
   * Detects the end of a short outage that the system has not noticed, sooner than `NetStatusWatcher`. Without the
   * back-off, a page whose endpoint never answers would fail and reload in a tight loop.
   */
  private probeSoon() {
    if (this.probe || !this.isConnected) return;
    this.probeDelay =
      Date.now() - this.probedAt > SAME_OUTAGE ? FIRST_PROBE : Math.min(this.probeDelay * 2, INTERVAL * 1000);
    const probe = setTimeout(async () => {
      const isBack = await reachPlatform().then(
        () => true,
        () => false,
      );
      // The system or `NetStatusWatcher` has reported the end of the outage meanwhile.
      if (probe !== this.probe) return;
      this.probe = null;
      this.probedAt = Date.now();
      if (isBack) this.endOutage();
      else this.probeSoon();
    }, this.probeDelay);
    this.probe = probe;
  }

  private endProbe() {
    clearTimeout(this.probe ?? undefined);
    this.probe = null;
  }
}

/** Closes a loading overlay, since its request cannot succeed without a network. */
function closeLoading() {
  const { top } = VeskApplication.routeObserver;
  if (top?.settings.name === loadingLayerRouteName)
    NavigatorUtils.removeRoute(top, new PopResultEntity(PopType.byTimeOut));
}
