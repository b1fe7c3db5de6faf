import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskIM } from '@/vesk_im/vesk_im';

import { openProductPage } from '../../../utils/open_product_page';
import { whenSignedIn } from '../../../utils/when_signed_in';
import type { DesignerHomeVM } from './designer_home_vm';

export async function editProfile(model: DesignerHomeVM) {
  await NavigatorUtils.push('/personalInfoPage', { params: { bgImage: model.backgroundImage } });
  await model.getDesignerDetails();
}

export function sendMessage({ userId, info }: DesignerHomeVM) {
  const name = info?.nickName;
  if (!name) ToastUtil.show('无法发送私聊消息，请在群里反馈给服务人员');
  else whenSignedIn(() => VeskIM.instance.enterC2CConversation(String(userId), name, { c2cReplyApi: true }));
}

/** Opens a service's page. `origin` tells it from which seller's home page the buyer came. */
export function buyService(skuId: number | null, sellerId: number) {
  if (skuId !== null) whenSignedIn(() => openProductPage(skuId, { origin: `2|${sellerId}|${sellerId}|` }));
}

export function openAllEvaluations({ userId, info }: DesignerHomeVM) {
  void NavigatorUtils.push('/userEvaluationPage', {
    params: { braskId: userId, praiseRate: info?.praiseRate ?? '' },
  });
}
