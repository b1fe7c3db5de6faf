import { EventBus } from '@/platform/event_bus';
import { hearing } from '@/platform/media/sound/hearing';

import { RouteStack } from './router/route_stack';
import { VeskNavigatorObserver } from './router/vesk_navigator_observer';

/** The route stack and the event bus of the whole app. */
export class VeskApplication {
  /** The open routes. Pages subscribe here to be told when they are covered. */
  static readonly routeObserver = new RouteStack();
  static readonly veskNavigatorObserver = new VeskNavigatorObserver(VeskApplication.routeObserver);
  static readonly eventBus = new EventBus();

  static {
    const { routeObserver: stack } = VeskApplication;
    stack.addListener(() => stack.page && hearing.showPage(stack.page));
  }
}
