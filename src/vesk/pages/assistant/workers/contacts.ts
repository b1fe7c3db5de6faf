import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { PopType } from '@/vesk_base/widgets/loading/loading_progress';
import { openLoading } from '@/vesk_base/widgets/loading/open_loading';
import { tidOf } from '@/vesk_im/utils/person_ids';
import { VeskIM } from '@/vesk_im/vesk_im';

import type { Workers } from '../../../entity/assistant/intention_entities';
import type { SmartImVM } from '../smart_im_vm';

function msgDataOf(model: SmartImVM) {
  const card = model.generateIm2WorkerParams();
  return card && { ...card };
}

/** Opens the chat with a worker and sends the intention sheet. Tells the server about the first contact. */
export async function contactWorker(model: SmartImVM, { id, name, communicated }: Workers) {
  if (id === null) return;
  if (!communicated) {
    const loading = openLoading();
    void model.markWorker(id).finally(loading.close);
    const popType = await loading.closed;
    if (popType === null || popType === PopType.byTimeOut) return;
    model.markLocalWorkerCommunicated(id);
  }
  await VeskIM.instance.enterC2CConversation(tidOf(id), name ?? '', { msgData: msgDataOf(model) });
}

export const contactService = (model: SmartImVM) =>
  VeskIM.instance.enterCustomerServiceConversation({ textData: '我想 找工人', msgData: msgDataOf(model) });

export function openWorkerHome(model: SmartImVM, { id, communicated }: Workers) {
  if (id === null) return;
  void NavigatorUtils.push('/designerHomePage', {
    params: {
      userId: id,
      isShowWorkerBottomBtn: true,
      communicated: !!communicated,
      intention: model.generateIm2WorkerParams(),
      isShowSendMsg: false,
    },
  });
}
