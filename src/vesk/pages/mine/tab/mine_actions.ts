/*
 * Handles taps in the "mine" tab: it tracks them, checks the sign-in where the target needs a
 * user, and opens the page. A visitor gets `askToSignIn` in place of such a page. The functions
 * that take the model await the page they push and then reload the data it may have changed. The
 * invitations for designers and workers are web pages whose addresses come from loaded data, so
 * they can be absent.
 */
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { Global } from '../../../config/global';
import { type EstateEntity, OWN_HOUSE } from '../../../entity/houses/estate_entity';
import { NEW_APPLICATION } from '../../../entity/settle/designer_apply_entities';
import { askToSignIn } from '../../../utils/when_signed_in';
import { HouseType } from '../../houses/editor_types';
import type { MineViewModel } from './mine_view_model';

export const trackClick = (section: string, control: string) =>
  void VeskEventTracker.trackCustomEvent('myPageViewClick', { flowName_var: section, homepageName: control });

const SOURCE = '我的页面';

/** Opens one of the user's lists. Checks the sign-in first, since a link can open the "mine" tab for a visitor. */
export function openOwnList(route: '/myService' | '/myFavorites') {
  if (Global.isLoginUserAccount()) void NavigatorUtils.push(route);
  else askToSignIn(SOURCE);
}

export function openOwnHomePage() {
  const userId = Global.getUserId();
  if (userId === null) return askToSignIn(SOURCE);
  void NavigatorUtils.push('/designerHomePage', {
    params: { userId, isShowWorkerBottomBtn: false, isShowSendMsg: false },
  });
}

export function openSettings() {
  // Tracked before the sign-in check, so a visitor's tap counts too. `openOrders` does it the
  // other way round and tracks only signed-in users.
  trackClick('编辑个人资料', '编辑个人资料');
  if (Global.isLoginUserAccount()) void NavigatorUtils.push('/settingPage');
  else askToSignIn(SOURCE);
}

export function openOrders(index: number, title: string) {
  if (!Global.isLoginUserAccount()) return askToSignIn(SOURCE);
  trackClick('我的订单', title);
  void NavigatorUtils.push('/myOrderPage', { params: { tabIndex: index } });
}

/** Opens the form for a new house. After a save it fires `RefreshMinePageEvent`, which refreshes the tab. */
export function addMyHouse() {
  trackClick('我的家', '添加家');
  if (!Global.isLoginUserAccount()) return askToSignIn(SOURCE);
  void NavigatorUtils.push('/addEditHouseInfoPage', {
    params: { houseType: HouseType.add, estateEntity: null },
  });
}

export async function openHouse({ id, relegationType }: EstateEntity, model: MineViewModel) {
  // Without an id there is no page to open, so the tap is not tracked either.
  if (id === null) return;
  trackClick('我的家', '我的家详情');
  await NavigatorUtils.push('/digitalHomeDetailPage', {
    params: { estateId: id, isOwner: relegationType === OWN_HOUSE },
  });
  // Runs after the awaited push and reloads only the houses, as the details page concerns nothing
  // else in the tab.
  await model.reloadHouses();
}

export async function becomeDesigner(model: MineViewModel) {
  if (!Global.isLoginUserAccount()) return askToSignIn(SOURCE);
  if (!model.isDesignerRegistered) return openInvitation(model.settleInInfo?.jumpUrl);
  // Only a registered designer gets here. If no application is loaded, `NEW_APPLICATION` takes the
  // place of its id, while `??` would keep an id of 0.
  const applyId = model.settleInInfo?.id ?? NEW_APPLICATION;
  await NavigatorUtils.push('/designerSettlePage', { params: { applyId } });
  await model.refreshPage();
}

export const becomeWorker = () => openInvitation(Global.getCommonConfig()?.workerApplyH5JumpUrl);

function openInvitation(url: string | null | undefined) {
  // An address that is null, undefined or empty ends in the toast, so callers can pass on a
  // missing value unchecked.
  if (url) void VeskWebView.enter({ url, appBar: true, statusBar: true });
  else ToastUtil.show('数据出错，请刷新后重试');
}
