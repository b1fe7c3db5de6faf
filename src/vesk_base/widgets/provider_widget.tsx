import { Component, type ReactNode, useContext, useSyncExternalStore } from 'react';

import type { Unsubscribe } from '@/platform/emitter';
import { afterPaint } from '@/platform/view/frame';

import type { BasePageStatusFactory } from '../factory/base_page_status_factory';
import { VeskApplication } from '../vesk_application';
import { ViewState, type ViewStateModel } from '../view_model/view_state_model';
import { LifecycleScope, Surround, type Surroundings, SurroundingsContext } from './scope';

interface Props<M extends ViewStateModel> {
  /** Created by the page, but disposed by this view. */
  model: M;
  builder: (model: M) => ReactNode;
  /** Called once for each model, before the first call of `builder`. Start loading here. */
  onModelReady?: (model: M) => void;
  /**
   * True renders the content already while its route is pre-rendered. `onModelReady` is then called early, and must not
   * load.
   */
  drawsAhead?: boolean;
  /** Creates the views that replace the content while the model is busy, empty, failed or offline. */
  pageStatusFactory?: BasePageStatusFactory;
}

/** Connects a view model with the models above and below it. */
export class ModelHolder {
  /** Models of inner views that a status view has unmounted. They are used again when the content is mounted again. */
  readonly parked = new Set<ViewStateModel>();
  showsStatus = false;

  constructor(
    readonly model: ViewStateModel,
    readonly parent: ModelHolder | null,
  ) {}

  /** The nearest holder, from here upwards, that currently shows a status view instead of its content. */
  get covering(): ModelHolder | null {
    return this.showsStatus ? this : (this.parent?.covering ?? null);
  }

  disposeParked() {
    for (const model of this.parked) model.dispose();
    this.parked.clear();
  }
}

const readyModels = new WeakSet<ViewStateModel>();

/** Provides a view model to the views below it, and renders them again when the model changes. */
export class ProviderWidget<M extends ViewStateModel> extends Component<Props<M>, { ready: boolean }> {
  static override contextType = SurroundingsContext;

  override state = { ready: false };

  /** The first model is kept, even if the prop changes. */
  private readonly model = this.props.model;
  private scope!: LifecycleScope;
  private holder!: ModelHolder;
  private drawnCount = -1;
  private stop?: Unsubscribe;

  private get surroundings() {
    return this.context as Surroundings;
  }

  override componentDidMount() {
    const isAhead = this.props.drawsAhead && this.surroundings.route === VeskApplication.routeObserver.ahead;
    if (isAhead) this.getReady();
    this.scope.start(
      () => {
        for (let it = this.holder.parent; it; it = it.parent) it.parked.delete(this.model);
        if (!isAhead) this.getReady();
        const follow = () => this.model.refreshCount !== this.drawnCount && this.forceUpdate();
        this.stop = this.model.addListener(follow);
        if (isAhead) follow();
      },
      () => {
        this.stop?.();
        this.holder.disposeParked();
        const covering = this.holder.parent?.covering;
        if (covering) covering.parked.add(this.model);
        else this.model.dispose();
      },
    );
  }

  override componentDidUpdate() {
    // Wait for the paint: by then the inner views have taken their models back. Those that are left are disposed.
    if (!this.holder.showsStatus && this.holder.parked.size) afterPaint(() => this.disposeLeftOver());
  }

  override componentWillUnmount() {
    this.scope.end();
  }

  private getReady() {
    if (!readyModels.has(this.model)) {
      readyModels.add(this.model);
      this.props.onModelReady?.(this.model);
    }
    this.setState({ ready: true });
  }

  private disposeLeftOver() {
    if (!this.holder.showsStatus) this.holder.disposeParked();
  }

  override render() {
    this.scope ??= new LifecycleScope(this.surroundings.scope);
    this.holder ??= new ModelHolder(this.model, this.surroundings.holder);
    if (!this.state.ready) return null;

    this.drawnCount = this.model.refreshCount;
    const showsStatus = !!this.props.pageStatusFactory && !this.model.idle;
    this.holder.showsStatus = showsStatus;
    return (
      <Surround route={this.surroundings.route} scope={this.scope} holder={this.holder}>
        {showsStatus ? this.statusView() : this.props.builder(this.model)}
      </Surround>
    );
  }

  private statusView(): ReactNode {
    const factory = this.props.pageStatusFactory;
    switch (factory && this.model.viewState) {
      case ViewState.busy:
        return factory!.fetchBusyStatusWidget();
      case ViewState.noNet:
        return factory!.fetchNetExceptionStatusWidget();
      case ViewState.empty:
        return factory!.fetchEmptyStatusWidget();
      case ViewState.error:
        return factory!.fetchErrorStatusWidget();
      default:
        return null;
    }
  }
}

type ModelClass<M> = abstract new (...args: never[]) => M;

/** Returns the nearest view model of a class. Does not render again when the model changes: `useSelector` does. */
export function useModel<M extends ViewStateModel>(type: ModelClass<M>): M {
  const { holder } = useContext(SurroundingsContext);
  for (let it = holder; it; it = it.parent) if (it.model instanceof type) return it.model as M;
  throw new Error(`No ${type.name} above this view`);
}

/** Returns a string, number or boolean of a model, and renders again when it changes. */
export function useSelector<M extends { addListener(listener: () => void): Unsubscribe }, V>(
  model: M,
  pick: (model: M) => V,
): V {
  return useSyncExternalStore(
    listener => model.addListener(listener),
    () => pick(model),
    () => pick(model),
  );
}
