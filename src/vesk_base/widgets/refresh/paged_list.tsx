import type { ComponentProps } from 'react';

import type { RefreshListViewStateModel } from '../../view_model/refresh_list_view_state_model';
import { LoadedView, type LoadedViewProps } from '../loaded_view';
import { SmartRefresher } from './smart_refresher';

type RefresherProps = ComponentProps<typeof SmartRefresher>;
type Look = Pick<RefresherProps, 'header' | 'footer' | 'reachesBottom' | 'style'>;

interface PagedListProps<M> extends LoadedViewProps<M>, Look {
  /** True if the server sends all rows at once, so that there are no further pages to load. */
  isWhole?: boolean;
  /** One FlashList, FlatList, SectionList or ScrollView. */
  builder: (model: M) => RefresherProps['children'];
}

/** A list with pull-to-refresh that loads further pages at its end. */
export const PagedList = <M extends RefreshListViewStateModel<unknown>>({
  model,
  StatusFactory,
  emptyText,
  isWhole,
  builder,
  ...look
}: PagedListProps<M>) => (
  <LoadedView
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
