import type { ComponentProps, ReactNode } from 'react';

import type { BasePageStatusFactory } from '../../factory/base_page_status_factory';
import { DefaultPageStatusFactory } from '../../factory/default_page_status_factory';
import type { ListViewStateModel } from '../../view_model/list_view_state_model';
import type { RefreshListViewStateModel } from '../../view_model/refresh_list_view_state_model';
import { ProviderWidget } from '../provider_widget';
import { SmartRefresher } from './smart_refresher';

interface LoadedListProps<M> {
  /** Made by the page, as for `ProviderWidget`. */
  model: M;
  /** What stands in the place of the list while it has no rows. */
  StatusFactory?: new (options: { onRetry: () => void; emptyText?: string }) => BasePageStatusFactory;
  emptyText?: string;
  builder: (model: M) => ReactNode;
}

/** A list that loads as soon as it shows. */
export function LoadedList<M extends ListViewStateModel<unknown>>({
  model,
  StatusFactory = DefaultPageStatusFactory,
  emptyText,
  builder,
}: LoadedListProps<M>) {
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

type RefresherProps = ComponentProps<typeof SmartRefresher>;
type Look = Pick<RefresherProps, 'header' | 'footer' | 'reachesBottom' | 'style'>;

interface PagedListProps<M> extends LoadedListProps<M>, Look {
  /** All rows come in one reply, so there is nothing to load at the end. */
  isWhole?: boolean;
  /** One FlashList, FlatList, SectionList or ScrollView. */
  builder: (model: M) => RefresherProps['children'];
}

/** A list that begins anew when it is pulled down, and goes on at its end. */
export const PagedList = <M extends RefreshListViewStateModel<unknown>>({
  model,
  StatusFactory,
  emptyText,
  isWhole,
  builder,
  ...look
}: PagedListProps<M>) => (
  <LoadedList
    model={model}
    StatusFactory={StatusFactory}
    emptyText={emptyText}
    builder={m => (
      <SmartRefresher
        {...look}
        controller={m.refreshController}
        onRefresh={() => m.refresh()}
        onLoading={isWhole ? undefined : () => m.loadMore()}
      >
        {builder(m)}
      </SmartRefresher>
    )}
  />
);
