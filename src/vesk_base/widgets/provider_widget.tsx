import { Component, type ReactNode, useContext, useSyncExternalStore } from 'react';

import type { Unsubscribe } from '@/platform/emitter';
import { afterPaint } from '@/platform/view/frame';

import type { BasePageStatusFactory } from '../factory/base_page_status_factory';
import { VeskApplication } from '../vesk_application';
import { ViewState, type ViewStateModel } from '../view_model/view_state_model';
import { LifecycleScope, Surround, type Surroundings, SurroundingsContext } from './scope';

interface Props<M extends ViewStateModel> {
  /** Made by the page; from now on it belongs to this view, which disposes it. */
  model: M;
  builder: (model: M) => ReactNode;
  /** Runs once for a model, before `builder` is first called: the place to start loading. */
  onModelReady?: (model: M) => void;
  /** On a route that is drawn ahead, the view does not wait for the opening. Its `onModelReady` must start nothing. */
  drawsAhead?: boolean;
  /** Stands in for the content while the model is busy, empty, failed or offline. */
  pageStatusFactory?: BasePageStatusFactory;
}

/** A view model as the views below it find it. */
export class ModelHolder {
  /** Models of inner views that a status view has driven out; they come back with the content. */
  readonly parked = new Set<ViewStateModel>();
  showsStatus = false;

  constructor(
    readonly model: ViewStateModel,
    readonly parent: ModelHolder | null,
  ) {}

  /** The nearest view model around that shows a status view at the moment. */
  get covering(): ModelHolder | null {
    return this.showsStatus ? this : (this.parent?.covering ?? null);
  }

  disposeParked() {
    for (const model of this.parked) model.dispose();
    this.parked.clear();
  }
}

const readyModels = new WeakSet<ViewStateModel>();

/** Binds a view model to the views below it and draws them anew when it asks for it. */
export class ProviderWidget<M extends ViewStateModel> extends Component<Props<M>, { ready: boolean }> {
  static override contextType = SurroundingsContext;

  override state = { ready: false };

  /** The model it started with stays, whatever later props say. */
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
    // The inner views that came back have taken their models by then.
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

/** The nearest view model of a class. It does not draw anew with the model; `useSelector` does. */
export function useModel<M extends ViewStateModel>(type: ModelClass<M>): M {
  const { holder } = useContext(SurroundingsContext);
  for (let it = holder; it; it = it.parent) if (it.model instanceof type) return it.model as M;
  throw new Error(`No ${type.name} above this view`);
}

/** Draws anew when the picked text, number or truth value of a model changes. */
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
