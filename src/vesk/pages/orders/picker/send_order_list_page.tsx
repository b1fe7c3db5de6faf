import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { w } from '@/platform/screen';
import { OnePress } from '@/vesk_base/utils/one_press';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { showSheet } from '@/vesk_base/widgets/dialogs/popups';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';

import { type MyTabOrderInfo, OrderStatus } from '../../../entity/orders/my_tab_order_info';
import { AppTheme } from '../../../res/theme/app_theme';
import { SheetStatusView } from '../../../widgets/status/sheet_status_view';
import { TabOrderPageVM } from '../list/tab_order_page_vm';
import { type SendOrderListPageArg, sendShareOrderCard } from '../order_actions';
import { OrderList } from '../parts/order_list';
import { SendOrderPageStatusFactory } from '../parts/status_factories';
import { FEW, listHeightOf } from './picker_heights';
import { SendOrderItem } from './send_order_item';

const TITLE_HEIGHT = 52;

/** Lets the user choose an order, which the server then sends to a chat as a card. */
export const showOrderPicker = (arg: SendOrderListPageArg) =>
  showSheet(() => <SendOrderListPage arg={arg} />, { barrierColor: '#00000066' });

class SendOrderListPage extends BaseState<{ arg: SendOrderListPageArg }> {
  private readonly model = new TabOrderPageVM(OrderStatus.all);
  private readonly sending = new OnePress({ shutAfterSuccess: true });

  override get isPageObserver() {
    return false;
  }

  private async send({ id }: MyTabOrderInfo) {
    if (id === null) return;
    this.showLoading();
    const isSent = await sendShareOrderCard([id], this.props.arg);
    this.hideLoading();
    if (isSent) this.close();
    return isSent;
  }

  override render() {
    return (
      <LoadedView
        model={this.model}
        StatusFactory={SendOrderPageStatusFactory}
        builder={model => (
          <Panel
            model={model}
            onSend={order => void this.sending.run(() => this.send(order))}
            onClose={() => this.close()}
          />
        )}
      />
    );
  }
}

interface PanelProps {
  model: TabOrderPageVM;
  onSend: (order: MyTabOrderInfo) => void;
  onClose: () => void;
}

function Panel({ model, onSend, onClose }: PanelProps) {
  const insets = useSafeAreaInsets();
  return (
    <SheetStatusView
      title="请选择您要咨询的订单"
      style={AppTheme.grey3316}
      height={w(TITLE_HEIGHT + listHeightOf(model.list))}
    >
      <OrderList
        model={model}
        bottom={model.list.length > FEW ? w(16) + insets.bottom : 0}
        renderOrder={order => (
          <SendOrderItem
            orderInfo={order}
            showTopLine={order !== model.list[0]}
            sendOrderPress={() => onSend(order)}
            onTap={onClose}
          />
        )}
      />
    </SheetStatusView>
  );
}
