import type { ReactNode } from 'react';

import { NavigatorUtils } from '../../router/navigator_utils';
import { VeskApplication } from '../../vesk_application';
import { ProgressDialog } from '../dialogs/progress_dialog';
import {
  DialogLoadingController,
  LoadingProgress,
  loadingLayerRouteName,
  PopResultEntity,
  PopType,
} from './loading_progress';

export interface LoadingLook {
  msg?: string;
  customWidget?: ReactNode;
}

/**
 * Covers the page on top until the overlay is closed: by the caller with `close`, which leaves other overlays
 * alone, by the user's step back or by the time-out. `closed` tells which it was.
 */
export function openLoading({ msg = '加载中...', customWidget }: LoadingLook = {}) {
  const controller = new DialogLoadingController();
  const route = NavigatorUtils.pushRoute(
    loadingLayerRouteName,
    () => (
      <LoadingProgress controller={controller}>
        {customWidget ?? <ProgressDialog hintText={msg} />}
      </LoadingProgress>
    ),
    { seeThrough: true },
  );
  const timer = setTimeout(
    () => NavigatorUtils.removeRoute(route, new PopResultEntity(PopType.byTimeOut)),
    controller.timeout,
  );
  controller.addListener(() => NavigatorUtils.removeRoute(route, controller.result));

  const closed = route.closed.then(result => {
    clearTimeout(timer);
    controller.dispose();
    return result instanceof PopResultEntity ? result.popType : null;
  });
  const close = () => controller.dismissDialog(new PopResultEntity(PopType.byCode));
  // `closed` tells only after the tick in which the overlay has gone.
  const isOpen = () => VeskApplication.routeObserver.isOpen(route);
  return { closed, close, isOpen, controller };
}
