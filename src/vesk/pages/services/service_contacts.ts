import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';
import { VeskIM } from '@/vesk_im/vesk_im';

import { Global } from '../../config/global';
import { askToSignIn } from '../../utils/when_signed_in';
import type { MineServeBean } from './mine_serve_bean';

// Whom the contact button of a card reaches. The two places that show cards have rules of their own.

/** The states of a service in which its own people answer. */
const STAFFED = [1, 2, 4, 12, 13];

export const trackServiceClick = (homepageName: string) =>
  void VeskEventTracker.trackCustomEvent('myPageViewClick', { flowName_var: '我的服务', homepageName });

/** A visitor is asked to sign in. */
function mayChat(): boolean {
  if (Global.isLoginUserAccount()) return true;
  askToSignIn('我的页面');
  return false;
}

/** In the list of all services: the person who serves, else the butler, else the customer service. */
export async function contactFromServiceList(bean: MineServeBean) {
  if (!mayChat()) return;
  const chats = VeskIM.instance;
  const { servicerNickName, butlerId, butlerNickName } = bean.entity;
  const hasGroup = !bean.isMaterialService && !bean.isWorkerService;

  if (hasGroup && bean.isGroupServed) return chats.enterServiceGroupConversation(bean.imGroupId);
  if (!hasGroup && bean.hasServicer) {
    const name = servicerNickName ?? (bean.isMaterialService ? '材料顾问' : '客服沟通');
    return chats.enterC2CConversation(bean.getServiceId, name, { c2cReplyApi: bean.isMaterialService });
  }
  if (butlerId) {
    trackServiceClick('专属客服');
    return chats.enterC2CConversation(String(butlerId), butlerNickName ?? '客服沟通', { c2cReplyApi: true });
  }
  if (hasGroup) trackServiceClick('客服群');
  return chats.enterCustomerServiceConversation();
}

/** On the page of a house: the service's group, else the person who serves, else the customer service. */
export async function contactFromHouse(bean: MineServeBean) {
  if (!mayChat()) return;
  const chats = VeskIM.instance;
  if (bean.isMaterialService) {
    if (bean.hasServicer) return chats.enterC2CConversation(bean.getServiceId, '材料顾问');
  } else if (STAFFED.includes(bean.entity.status ?? 0)) {
    if (bean.imGroupId) return chats.enterServiceGroupConversation(bean.imGroupId);
    if (bean.hasServicer) return chats.enterC2CConversation(bean.getServiceId, '客服沟通');
  }
  return chats.enterCustomerServiceConversation();
}
