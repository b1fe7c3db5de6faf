import type { ReactNode } from 'react';

import type { BasePageStatusFactory } from '../factory/base_page_status_factory';
import { DefaultPageStatusFactory } from '../factory/default_page_status_factory';
import type { ViewStateModel } from '../view_model/view_state_model';
import { ProviderWidget } from './provider_widget';

export interface LoadedViewProps<M> {
  /** Made by the page, as for `ProviderWidget`. */
  model: M;
  /** What stands in the place of the content while there is none. */
  StatusFactory?: new (options: { onRetry: () => void; emptyText?: string }) => BasePageStatusFactory;
  emptyText?: string;
  builder: (model: M) => ReactNode;
}

/** What loads as soon as it shows, and again when the user tries again. */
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
