import { FlashList } from '@shopify/flash-list';
import type { ReactElement } from 'react';

import { inWindow } from '@/platform/screen';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';
import { refreshViews } from '@/vesk_base/widgets/refresh_views';

import type { MyTabOrderInfo } from '../../../entity/orders/my_tab_order_info';
import type { TabOrderPageVM } from '../list/tab_order_page_vm';

interface Props {
  model: TabOrderPageVM;
  /** Space below the last row. */
  bottom: number;
  onRefresh?: () => unknown;
  renderOrder: (order: MyTabOrderInfo) => ReactElement;
}

/** A paged list of orders. Those without goods are left out. */
export function OrderList({ model, bottom, onRefresh, renderOrder }: Props) {
  const hasMore = useSelector(model.refreshController, it => it.loadStatus !== 'noMore');
  return (
    <SmartRefresher
      controller={model.refreshController}
      onRefresh={onRefresh}
      onLoading={hasMore ? () => model.loadMore() : undefined}
      footer={refreshViews.footer({ loadStyle: 'showWhenLoading', noDataText: '' })}
    >
      <FlashList
        data={model.list.filter(it => it.orderDetailVOS?.length)}
        extraData={inWindow(model.rowsVersion)}
        keyExtractor={it => String(it.id)}
        getItemType={it => Number(it.hasOneLine)}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingBottom: bottom }}
        renderItem={({ item }) => renderOrder(item)}
      />
    </SmartRefresher>
  );
}
