import type { ReactNode } from 'react';

import type { BasePageStatusFactory } from '../factory/base_page_status_factory';
import { DefaultPageStatusFactory } from '../factory/default_page_status_factory';
import type { ViewStateModel } from '../view_model/view_state_model';
import { ProviderWidget } from './provider_widget';

export interface LoadedViewProps<M> {
  /** Created by the page, see `ProviderWidget`. */
  model: M;
  /** The views that replace the content while it is loading, empty or failed. */
  StatusFactory?: new (options: { onRetry: () => void; emptyText?: string }) => BasePageStatusFactory;
  emptyText?: string;
  builder: (model: M) => ReactNode;
}

/** A view whose model loads its data when it is mounted, and again when the user taps the retry button. */
export function LoadedView<M extends ViewStateModel & { initData(): unknown }>({
  model,
  StatusFactory = DefaultPageStatusFactory,
  emptyText,
  builder,
}: LoadedViewProps<M>) {
  const load = () => void model.initData();
  return (
    <ProviderWidget
      model={model}
      onModelReady={load}
      pageStatusFactory={new StatusFactory({ onRetry: load, emptyText })}
      builder={builder}
    />
  );
}
