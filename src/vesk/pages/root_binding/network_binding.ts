import { onReturn } from '@/platform/app/on_return';
import { connectivity } from '@/platform/device/connectivity';
import type { Unsubscribe } from '@/platform/emitter';
import { afterPaint } from '@/platform/view/frame';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { NetStatus, NetStatusWatcher } from '@/vesk_base/utils/net_status_watcher';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { VeskApplication } from '@/vesk_base/vesk_application';
import {
  loadingLayerRouteName,
  PopResultEntity,
  PopType,
} from '@/vesk_base/widgets/loading/loading_progress';

import { keepOfflinePictures } from '../../app/offline_pictures';
import { NetworkReturnedEvent } from '../../event/app/network_returned_event';

/** Seconds between two checks. */
const INTERVAL = 15;

/** Watches whether the platform is reachable. After an outage, failed pictures and requests are retried. */
export class NetworkBinding {
  private isAvailable = true;
  private isConnected = true;
  private isWatching = false;
  private stops: Unsubscribe[] = [];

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
        if (this.isConnected && !wasConnected) askAgain();
      }),
      // The picture servers alone may have been down, which none of the checks notices.
      onReturn(() => NetworkImageUtil.retryFailed()),
    ];
    afterPaint(() => void keepOfflinePictures());
  }

  dispose() {
    this.isWatching = false;
    for (const stop of this.stops) stop();
  }

  netStatusCallback(status: NetStatus) {
    if (!this.isWatching) return;
    const wasAvailable = this.isAvailable;
    this.isAvailable = status === NetStatus.NetEnable;
    if (!this.isAvailable) return closeLoading();
    if (wasAvailable) return;
    askAgain();
    this.onReturn();
  }
}

/** Retries what has failed during an outage. */
function askAgain() {
  NetworkImageUtil.retryFailed();
  VeskApplication.eventBus.fire(new NetworkReturnedEvent());
}

/** Closes a loading overlay, since its request cannot succeed without a network. */
function closeLoading() {
  const { top } = VeskApplication.routeObserver;
  if (top?.settings.name === loadingLayerRouteName)
    NavigatorUtils.removeRoute(top, new PopResultEntity(PopType.byTimeOut));
}
