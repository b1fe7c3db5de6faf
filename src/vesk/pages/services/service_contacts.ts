import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';
import { VeskIM } from '@/vesk_im/vesk_im';

import { Global } from '../../config/global';
import { askToSignIn } from '../../utils/when_signed_in';
import type { MineServeBean } from './mine_serve_bean';

// Opens the chat for the contact button of a service's card. The service list and the house page have different rules.

/** The status codes of services whose own staff can be contacted. */
const STAFFED = [1, 2, 4, 12, 13];

export const trackServiceClick = (homepageName: string) =>
  void VeskEventTracker.trackCustomEvent('myPageViewClick', { flowName_var: '我的服务', homepageName });

/** False for a visitor, who is asked to sign in. */
function mayChat(): boolean {
  if (Global.isLoginUserAccount()) return true;
  askToSignIn('我的页面');
  return false;
}

/** For the service list: opens the chat with the service's staff, else with the butler, else with customer service. */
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

/** For the house page: opens the service's chat group, else the chat with its staff, else with customer service. */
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
