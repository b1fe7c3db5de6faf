import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { PrivatePageEnterEvent } from '../../event/live_event';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';
import type { PrivateLiveArg } from './routes';

const ROUTE = '/live/livePrivate';

export const BUSY_WITH_CALL = '音视频通话中，请先挂断再进入直播间~';

export function enterPrivatePage({ roomId, ...room }: Omit<PrivateLiveArg, 'roomId'> & { roomId: string }) {
  if (IMRtcManager.instance.isCalling) return ToastUtil.show(BUSY_WITH_CALL);
  const { top } = VeskApplication.routeObserver;
  // Ignores invalid ids, and duplicate taps, for which the room's page is already open.
  if (!/^\d+$/.test(roomId) || (top && NavigatorUtils.withName(ROUTE)(top))) return;
  VeskApplication.eventBus.fire(new PrivatePageEnterEvent());
  void NavigatorUtils.push(ROUTE, { params: { ...room, roomId: Number(roomId) } });
}
