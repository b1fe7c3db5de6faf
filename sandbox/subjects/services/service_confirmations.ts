/*
 * Moves a service forward when its customer confirms a stage or the whole work, and announces each
 * change in a chat. Both endpoints find the service, pass it through `owned`, check its status,
 * change it in place and then call `tell`. The status checks come first, so a repeated
 * confirmation sends no second notice.
 */
import { notice } from '../../books/notices';
import { owned, ServiceBook } from '../../books/service_book';
import { fail } from '../../call';
import { chatGroupSeed } from '../../seed/chat/chat_groups';
import type { Service } from '../../seed/services/services';
import type { World } from '../../world';

/**
 * A stage that has not begun has a falsy status, so neither value may be 0.
 */
enum Stage {
  underWay = 1,
  done,
}

const FINISHED = 2;
const TO_BE_CONFIRMED = 4;

/** Customers accept a finished stage of a service, or the whole service, by a card in a chat. */
export default function serviceConfirmations({ api, im, store }: World) {
  const book = new ServiceBook(store);
  const groups = store.open('chat_groups', chatGroupSeed);

  const find = (id: number) => book.services.find(it => it.id === id) ?? fail(404, '服务不存在');

  /** Sends a notice to the service's group chat, or to the customer if there is no group. */
  function tell({ id, customerId, servicerId, goodsName }: Service, kind: string, more = {}) {
    const params = { serveId: id, serveName: goodsName ?? '工人服务', ...more };
    // The presence of a group decides both the kind of notice and the sender: the administrator
    // writes to a group, the servicer directly to the customer.
    const groupID = groups.find(it => it.businessId === id)?.imGroupId;
    const node = notice(`${groupID ? 'group' : 'single'}_serve_record_${kind}`, params);
    if (groupID) im.send('administrator', { groupID, node });
    else im.send(`brask_${servicerId}`, { receiver: `brask_${customerId}`, node });
  }

  api.post('serveRecord/confirmStageDeliver', call => {
    const service = owned(call, find(call.int('serveRecordId')));
    const stageOf = (number: number | null) => service.stages?.find(it => it.stage === number);
    const stage = stageOf(call.int('sourceStage')) ?? fail(404, '阶段不存在');
    if (stage.status !== Stage.underWay)
      fail(400, stage.status ? '该阶段已确认，请勿重复操作' : '该阶段尚未开始');
    stage.status = Stage.done;
    const next = stageOf(call.int('targetStage', null));
    // A next stage that is already under way or done keeps its status. Without a `targetStage` no
    // stage is started.
    if (next && !next.status) next.status = Stage.underWay;
    tell(service, 'finish_stage', { stageName: stage.stageName });
  });

  api.post('serveRecord/confirmServeFinish', call => {
    const service = owned(call, find(call.int('id')));
    if (service.status !== TO_BE_CONFIRMED)
      fail(400, service.status === FINISHED ? '该服务已确认完成' : '该服务还不能确认完成');
    service.status = FINISHED;
    // Accepting the service also closes the stages that were not confirmed one by one.
    for (const stage of service.stages ?? []) stage.status = Stage.done;
    tell(service, 'finish_serve');
  });
}
