import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { record, text } from '@/vesk_base/entity/record';
import { TextUtils } from '@/vesk_base/utils/text_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { GoGrabOrderApi, ServeGrabOrderListApi } from '../../../api/notice_apis';
import { GetQuestionnaireUrlApi } from '../../../api/questionnaire_apis';
import { GrabType } from '../../../config/vesk_im_config';
import type { KnownType } from '../../../entity/chat/message_types';
import { GrabOrderReqEntity, GrabStatus } from '../../../entity/grab_order_entities';
import { imContext } from '../../../im_context';
import { attempt, CustomMessageUtil, paramsOf } from '../../../utils/custom_message_util';
import { NoticeListViewModel } from '../notice_list_view_model';

/** What the server's error codes say about the order. After any other error, it is still open. */
const REFUSALS = new Map<unknown, GrabStatus>([
  [6404, GrabStatus.cancelled],
  [6405, GrabStatus.grabbed],
]);

class Titles extends record({ title: text, subTitle: text }) {}

export const getIntUserTid = () => TextUtils.getIntByStr(imContext.tid?.split('_')[1] ?? null);

/** The orders that the staff can take. The server lists them, and new ones arrive as messages. */
export class ServeGrabOrderViewModel extends NoticeListViewModel<GrabOrderReqEntity> {
  override get pageSize() {
    return 10;
  }

  async goGrabOrder({ id }: GrabOrderReqEntity) {
    if (id === null || this.find(id)?.grabType !== null) return;
    this.change(id, { grabType: GrabType.grab_ing });
    const { success, statusCode } = await this.ask(new GoGrabOrderApi(), { id });
    const status = success ? GrabStatus.grabbed : REFUSALS.get(statusCode);
    if (status === undefined) return this.change(id, { status: GrabStatus.open, grabType: null });
    // An earlier attempt may have succeeded although its reply was lost.
    const isMine = success || (status === GrabStatus.grabbed && (await this.isMine(id)));
    if (isMine) ToastUtil.showPositiveToast('恭喜您，抢单成功〜');
    this.change(id, { status, grabType: GrabType.grab_end, ...(isMine && { grabUserId: getIntUserTid() }) });
  }

  async getGrabOrderQuestionnaireUrl(recordId: number, answerId: number) {
    const { success, result } = await this.ask(new GetQuestionnaireUrlApi(), { recordId, answerId });
    return success ? result : null;
  }

  protected override idOf({ id }: GrabOrderReqEntity) {
    return String(id);
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const startId = pageNum === 1 ? 0 : (this.list.at(-1)?.id ?? 0);
    const query = { startId, querySize: this.pageSize, status: '' as const };
    // The server sends each page with its oldest order first.
    return (await this.answerOf(new ServeGrabOrderListApi(), query, { quiet: true }))?.reverse() ?? [];
  }

  protected override handleNewMessage(message: MessageEntity) {
    const content = CustomMessageUtil.read(message);
    if (content?.type !== ('sys_serve_grabbing_orders' satisfies KnownType)) return;
    const order = attempt(() => {
      const params = paramsOf(content);
      const offer = GrabOrderReqEntity.fromJson(params);
      const { title, subTitle } = Titles.fromJson(params);
      return Object.assign(offer, {
        title,
        subTitle,
        labels: offer.toLabels(offer.orderAmount?.toString() ?? null),
      });
    });
    if (order && order.id !== null) this.addNewest(order);
  }

  /** Whether this user has got the order, according to the server's list. The page after `id + 1` begins with it. */
  private async isMine(id: number) {
    const query = { startId: id + 1, querySize: 1, status: '' as const };
    const { result } = await this.ask(new ServeGrabOrderListApi(), query, { quiet: true });
    const user = getIntUserTid();
    return user !== null && !!result?.some(it => it.id === id && it.grabUserId === user);
  }

  private find(id: number) {
    return this.list.find(it => it.id === id);
  }

  private change(id: number, fields: Partial<GrabOrderReqEntity>) {
    const order = this.find(id);
    if (order) Object.assign(order, fields);
    this.notifyListeners();
  }
}
