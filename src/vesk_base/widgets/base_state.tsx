import { Component, type ReactNode } from 'react';

import { appLife } from '@/platform/app/app_life';
import type { LifecycleState } from '@/platform/app/app_life_types';
import type { Unsubscribe } from '@/platform/emitter';
import type { EventClass } from '@/platform/event_bus';
import { keyboard } from '@/platform/input/keyboard';
import { LogUtil } from '@/platform/log_util';
import { afterPaint } from '@/platform/view/frame';

import { NavigatorUtils } from '../router/navigator_utils';
import type { RouteAware } from '../router/route_stack';
import { Subscriptions } from '../utils/subscriptions';
import { VeskApplication } from '../vesk_application';
import { FloatContainerWidget, floatLayerRouteName } from './dialogs/float_container_widget';
import { PopType } from './loading/loading_progress';
import { type LoadingLook, openLoading } from './loading/open_loading';
import { pathManager } from './page_path_manager';
import { type LoadMoreOptions, refreshViews } from './refresh_views';
import { LifecycleScope, Surround, type Surroundings, SurroundingsContext } from './scope';

interface LoadingOptions extends LoadingLook {
  /** Called after the app or the user has closed the overlay, but not after a timeout. */
  afterDismiss?: () => void;
}

interface FloatOptions<T> {
  bgColor?: string | null;
  /** Called after each close, with null if there is no result. */
  afterPop?: (result: T | null) => void;
}

/**
 * The base class of pages and other views with a lifecycle. Constructors and fields only create objects, because React
 * may run them twice. Requests, listeners and timers start in `initState` or `initData`, and end in `dispose`.
 */
export abstract class BaseState<P = object> extends Component<P> implements RouteAware {
  static override contextType = SurroundingsContext;

  private readonly scope: LifecycleScope;
  private readonly subscriptions = new Subscriptions();
  private loading: ReturnType<typeof openLoading> | null = null;

  constructor(props: P, context?: unknown) {
    // React passes the context as a second argument, which its types do not declare.
    super(...([props, context] as unknown as [P]));
    this.scope = new LifecycleScope((context as Surroundings).scope);

    const draw = this.render;
    this.render = () => (
      <Surround {...this.surroundings} scope={this.scope}>
        {draw.call(this)}
      </Surround>
    );
  }

  private get surroundings() {
    return this.context as Surroundings;
  }

  get mounted() {
    return this.scope.isAlive;
  }

  /** The route that contains this view. Null outside of routes. */
  get route() {
    return this.surroundings.route;
  }

  // Lifecycle methods for subclasses to override.

  /** Whether `didPush`, `didPop` and the like are called. Return false in views that are only a part of a page. */
  get isPageObserver() {
    return true;
  }

  initState() {}

  /** The first load: runs once, after the first paint. */
  initData(): void | Promise<void> {}

  didChangeAppLifecycleState(_state: LifecycleState) {}

  didPush() {
    LogUtil.v(`push后,显示的页面 ${this.constructor.name}`);
    pathManager.pushRoute(this.constructor.name);
  }

  didPushNext() {
    LogUtil.v(`push后，被遮挡的页面 ${this.constructor.name}`);
  }

  didPopNext() {
    LogUtil.v(`pop后，将要显示的页面 ${this.constructor.name}`);
    pathManager.popNextRoute(this.constructor.name);
  }

  didPop() {
    LogUtil.v(`已经pop的页面 ${this.constructor.name}`);
  }

  dispose() {
    this.hideLoading();
    this.loading = null;
    VeskApplication.routeObserver.unsubscribe(this);
    this.subscriptions.end();
  }

  // Methods for subclasses to call.

  /** Runs a change and renders the view again. Does nothing after `dispose`. */
  update(change?: () => void) {
    if (!this.mounted) return;
    change?.();
    this.forceUpdate();
  }

  /** Closes this page, even if it is not on top, with a result for the code that has opened it. */
  close(result?: unknown) {
    if (this.route) NavigatorUtils.removeRoute(this.route, result);
  }

  /** Listens to an event of the app until `dispose`. */
  protected on<E extends object>(type: EventClass<E>, handle: (event: E) => unknown) {
    if (this.mounted) this.subscriptions.on(type, handle);
  }

  /** Registers a clean-up function for `dispose`. Calls it at once if the view is disposed already. */
  protected addStop(stop: Unsubscribe) {
    if (this.mounted) this.subscriptions.add(stop);
    else stop();
  }

  closeKeyboard() {
    keyboard.dismiss();
  }

  /**
   * Shows a loading overlay until `hideLoading`, a press of the back button or a timeout. Shows none while another page
   * covers this one.
   */
  showLoading({ afterDismiss, ...look }: LoadingOptions = {}) {
    if (!this.mounted || this.loading?.isOpen()) return;
    const loading = openLoading({ ...look, over: this.route });
    this.loading = loading;
    void loading.closed.then(popType => {
      if (this.loading === loading) this.loading = null;
      if (popType === null || popType === PopType.byTimeOut) return;
      if (this.mounted) loading.controller.invokeAfterPopTask();
      afterDismiss?.();
    });
  }

  hideLoading({ afterPopTask }: { afterPopTask?: () => void } = {}) {
    if (afterPopTask) this.loading?.controller.holdAfterPopTask(afterPopTask);
    this.loading?.close();
  }

  /** The pull-to-refresh header of the app's lists. Pass false for a white one on coloured pages. */
  buildRefreshView({ isPrimaryColor = true } = {}): ReactNode {
    return refreshViews.header({ isPrimaryColor });
  }

  buildLoadMoreView(options: LoadMoreOptions = {}): ReactNode {
    return refreshViews.footer(options);
  }

  /** Shows a view above the page, until the view calls `close`. */
  floatWidget<T>(
    build: (close: (result?: T) => void) => ReactNode,
    { bgColor = '#2222224C', afterPop }: FloatOptions<T> = {},
  ) {
    const route = NavigatorUtils.pushRoute(
      floatLayerRouteName,
      it => (
        <FloatContainerWidget bgColor={bgColor}>
          {build(result => NavigatorUtils.removeRoute(it, result))}
        </FloatContainerWidget>
      ),
      { seeThrough: true },
    );
    void route.closed.then(result => afterPop?.(result as T | null));
  }

  // React's lifecycle methods. Subclasses override those above instead.

  override componentDidMount() {
    this.scope.start(
      () => {
        this.subscriptions.add(appLife.listen(state => this.didChangeAppLifecycleState(state)));
        this.subscriptions.add(afterPaint(() => void this.initData()));
        this.initState();
        if (this.isPageObserver && this.route) VeskApplication.routeObserver.subscribe(this.route, this);
      },
      () => this.dispose(),
    );
  }

  override componentWillUnmount() {
    this.scope.end();
  }
}
