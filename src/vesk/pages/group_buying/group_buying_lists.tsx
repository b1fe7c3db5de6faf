/*
 * Builds the two lists of the group-buying page from one shared paged list, each with its own view
 * model, card and status views. Each list component keeps one model, hands it to `Cards`, and
 * sends the user's actions on a card back to that model or on to the router. While a list scrolls,
 * `Cards` writes its vertical offset into the shared value it was given, so whoever owns that
 * value can follow the scrolling without a React render.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { FlatList } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import type { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { PagedList } from '@/vesk_base/widgets/refresh/paged_list';
import { refreshViews } from '@/vesk_base/widgets/refresh_views';

import { GroupBuyingMyBuyingViewModel, GroupBuyingRecommendViewModel } from './group_buying_view_models';
import { MyBuyingListItem } from './my_buying_list_item';
import { RecommendListItem } from './recommend_list_item';
import { GroupBuyingPageStatusFactory, GroupBuyingRecommendPageStatusFactory } from './status_factories';

interface TabProps {
  /** Receives the scroll position of the list. */
  offset: SharedValue<number>;
}

export function RecommendList({ offset }: TabProps) {
  // The initializer runs once per mount, so the loaded rows and the ids of dislikes in progress
  // survive a redraw. A model made directly in the render body would be replaced each time.
  const [model] = useState(() => new GroupBuyingRecommendViewModel());
  return (
    <Cards
      model={model}
      offset={offset}
      StatusFactory={GroupBuyingRecommendPageStatusFactory}
      idOf={it => it.id}
      renderItem={it => (
        <RecommendListItem
          data={it}
          onUnlikeItem={() => void model.unlikeGroupBuyingShoppingItem(it.id ?? 0)}
          onUnlikeCategory={() => void model.unlikeGroupBuyingShoppingCategory(it.id ?? 0)}
        />
      )}
    />
  );
}

export function GroupBuyingMyBuyingList({ offset }: TabProps) {
  const [model] = useState(() => new GroupBuyingMyBuyingViewModel());
  // `watchOrders` returns nothing, so this effect has no cleanup of its own; the subscriptions are
  // made through the model's `on`.
  useEffect(() => model.watchOrders(), [model]);
  const openOrder = (orderId: number) =>
    void NavigatorUtils.push('/myBuyingOrderDetail', { params: { orderId } });
  return (
    <Cards
      model={model}
      offset={offset}
      StatusFactory={GroupBuyingPageStatusFactory}
      idOf={it => it.orderId}
      renderItem={it => <MyBuyingListItem data={it} onOpen={() => openOrder(it.orderId ?? 0)} />}
    />
  );
}

interface CardsProps<T> extends TabProps {
  model: RefreshListViewStateModel<T>;
  StatusFactory: typeof GroupBuyingPageStatusFactory;
  /**
   * May be null, in which case the row's position becomes its key. The prefix keeps the two apart:
   * an item with id 3 gets "3", an item without an id at index 3 gets "at 3".
   */
  idOf: (item: T) => number | null;
  renderItem: (item: T) => ReactElement;
}

/**
 * The comma in `<T,>` makes the TSX parser read a type parameter instead of a JSX tag.
 */
const Cards = <T,>({ model, offset, StatusFactory, idOf, renderItem }: CardsProps<T>) => (
  <PagedList
    model={model}
    StatusFactory={StatusFactory}
    footer={refreshViews.footer({ loadStyle: 'showAlways' })}
    builder={() => (
      <FlatList
        data={model.list}
        keyExtractor={(it, index) => String(idOf(it) ?? `at ${index}`)}
        renderItem={({ item }) => renderItem(item)}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={event => offset.set(event.nativeEvent.contentOffset.y)}
      />
    )}
  />
);
