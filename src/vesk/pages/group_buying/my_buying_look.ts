/*
 * Maps an order's status codes and amounts to what its card shows. The sharing status is checked
 * first, then the join status; only a finished group buy that was joined gets as far as the
 * amounts and the serve status. An unknown sharing or join status gives an empty look, without tag
 * or action.
 */
import type { MyBuyingData } from '../../entity/group_buying/group_buying_my_buying_entity';
import type { Status } from './item_views';

const [UNDER_WAY, FINISHED] = [1, 3];
const [FAILED, JOINED] = [0, 1];

/** What the card of a group-buy order shows besides its product. */
interface MyBuyingLook {
  status?: Status;
  serveText?: string;
  hasCountdown?: boolean;
  action?: 'buyOneMore' | 'confirmReceipt' | 'payOrder';
  /** The amount that is still to be paid, in yuan. `refund` is in yuan too. */
  unpaid?: number;
  refund?: number;
}

const SUCCESS: Status = { label: '参团成功', tone: 'success' };

const BY_SERVE_STATUS: Record<number, MyBuyingLook | undefined> = {
  4: { status: { label: '待商家确认', tone: 'open' } },
  5: { status: SUCCESS, serveText: '待收货', action: 'confirmReceipt' },
  6: { status: SUCCESS, serveText: '已收货' },
  7: { status: SUCCESS, serveText: '已完成' },
};

export function lookOf(data: MyBuyingData): MyBuyingLook {
  const { sharingStatus, joinStatus, serveStatus } = data;
  if (sharingStatus === UNDER_WAY)
    return { status: { label: '拼购中', tone: 'open' }, action: 'buyOneMore', hasCountdown: true };
  if (sharingStatus !== FINISHED) return {};
  if (joinStatus === FAILED) return { status: { label: '参团失败', tone: 'failure' } };
  if (joinStatus !== JOINED) return {};

  const [unpaid, refund] = [data.remainAmountDecimal ?? 0, data.refundAmountDecimal ?? 0];
  // An unpaid amount overrides the entry's action and text but keeps its tag. Serve status 5 with
  // 20 yuan unpaid gives the success tag and `payOrder`; with 0 unpaid it gives `confirmReceipt`
  // and its text. An unknown status leaves `look` undefined, which spreads to nothing.
  const look = BY_SERVE_STATUS[serveStatus ?? 0];
  return {
    ...(unpaid > 0 ? { status: look?.status, action: 'payOrder', unpaid } : look),
    ...(refund > 0 && { refund }),
  };
}
