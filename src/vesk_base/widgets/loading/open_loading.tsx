import type { ReactNode } from 'react';

import { giveTime } from '@/platform/within';

import type { AppRoute } from '../../router/app_route';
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

export interface LoadingOptions extends LoadingLook {
  /** The page that waits. Once the user has gone on to another, nothing covers that. */
  over?: AppRoute | null;
}

const stack = VeskApplication.routeObserver;

const isInSight = (page: AppRoute) =>
  stack.isOpen(page) &&
  stack.routes.slice(stack.routes.indexOf(page)).every(it => it === page || it.seeThrough);

/**
 * Covers the page that waits, or else the one on top, until the overlay is closed: by the caller with `close`, which
 * leaves other overlays alone, by the user's step back or by the time-out. `closed` tells which it was.
 */
export function openLoading({ msg = '加载中...', customWidget, over }: LoadingOptions = {}) {
  const controller = new DialogLoadingController();
  const close = () => controller.dismissDialog(new PopResultEntity(PopType.byCode));
  if (over && !isInSight(over)) {
    const closed = new Promise<PopType>(resolve => controller.addListener(() => resolve(PopType.byCode)));
    return { closed, close, isOpen: () => controller.showing, controller };
  }

  const route = NavigatorUtils.pushRoute(
    loadingLayerRouteName,
    () => (
      <LoadingProgress controller={controller}>
        {customWidget ?? <ProgressDialog hintText={msg} />}
      </LoadingProgress>
    ),
    { seeThrough: true },
  );
  const stopWaiting = giveTime(controller.timeout, () =>
    NavigatorUtils.removeRoute(route, new PopResultEntity(PopType.byTimeOut)),
  );
  controller.addListener(() => NavigatorUtils.removeRoute(route, controller.result));

  const closed = route.closed.then(result => {
    stopWaiting();
    controller.dispose();
    return result instanceof PopResultEntity ? result.popType : null;
  });
  // `closed` tells only after the tick in which the overlay has gone.
  const isOpen = () => stack.isOpen(route);
  return { closed, close, isOpen, controller };
}
