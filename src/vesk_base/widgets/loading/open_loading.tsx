import type { ReactNode } from 'react';

import { startTimeout } from '@/platform/with_timeout';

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
  /** The page that waits. If the user has opened another page meanwhile, no overlay is shown. */
  over?: AppRoute | null;
}

const stack = VeskApplication.routeObserver;

const isInSight = (page: AppRoute) =>
  stack.isOpen(page) &&
  stack.routes.slice(stack.routes.indexOf(page)).every(it => it === page || it.seeThrough);

/**
 * Shows a loading overlay over the page `over`, or over the top page, until `close` is called, the user presses the
 * back button, or a timeout ends. `closed` resolves with the cause.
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
  const stopWaiting = startTimeout(controller.timeout, () =>
    NavigatorUtils.removeRoute(route, new PopResultEntity(PopType.byTimeOut)),
  );
  controller.addListener(() => NavigatorUtils.removeRoute(route, controller.result));

  const closed = route.closed.then(result => {
    stopWaiting();
    controller.dispose();
    return result instanceof PopResultEntity ? result.popType : null;
  });
  // Not based on `closed`, which resolves later than the overlay closes.
  const isOpen = () => stack.isOpen(route);
  return { closed, close, isOpen, controller };
}
