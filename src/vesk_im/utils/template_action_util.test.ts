import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { TemplateAction } from '../entity/chat/template_card_entities';
import { imContext, Role } from '../im_context';
import { VeskIM } from '../vesk_im';
import { AppImClient } from './im/app_im_client';
import { TemplateActionUtil } from './template_action_util';

const effects: unknown[][] = [];
const noting =
  (name: string) =>
  (...args: unknown[]) =>
    void effects.push([name, ...args]) as never;

beforeAll(() => {
  Object.assign(imContext, {
    h5Url: 'https://one/',
    newH5Url: 'https://two/',
    onWebViewUrlClick: noting('web'),
    onUserAvatarClick: noting('person'),
    onIMOrderDetailClick: noting('order'),
    onDesignerSettleClick: noting('settle'),
  });
  jest.spyOn(ToastUtil, 'show').mockImplementation(noting('toast'));
  jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation(noting('fault'));
  jest.spyOn(NavigatorUtils, 'push').mockImplementation(noting('push'));
  jest.spyOn(VeskIM.instance, 'enterServiceGroupConversation').mockImplementation(noting('group'));
  jest.spyOn(VeskIM.instance, 'enterC2CConversation').mockImplementation(noting('chat'));
  jest.spyOn(VeskIM.instance, 'enterPrivateLive').mockImplementation(noting('live'));
  jest.spyOn(AppImClient.instance.userManager, 'getUserInfo').mockResolvedValue(null);
});

const h5 = (targetUrl: string, more = {}) => ({ type: 'h5', targetUrl, ...more });
const native = (targetRouter: string, params: object) => ({ type: 'native', targetRouter, params });

test.each<[object, unknown[] | null, Role?]>([
  [h5('a.html'), ['web', 'https://one/a.html?isCustomer=1', '', true]],
  [h5('a?b=1', { isNewH5Url: true }), ['web', 'https://two/a?b=1&isCustomer=0', '', true], Role.staff],
  [h5('http://far/', { params: { showAppBar: false } }), ['web', 'http://far/', '', false]],
  [h5(''), ['fault', '页面链接不存在']],
  [
    native('personal', { userId: 'brask_12', canSendMessage: true }),
    ['person', 12, { canSendMessage: true }],
  ],
  [native('personal', {}), null],
  [
    native('personal', { userId: 12, groupId: 'g' }),
    ['push', '/im/personalPage', { params: { groupId: 'g', userId: 'brask_12', canSendMessage: false } }],
    Role.staff,
  ],
  [native('orderDetail', { orderId: '7' }), ['order', 7]],
  [native('orderDetail', { orderId: 'null' }), ['toast', '无效的订单']],
  [native('orderDetail', { orderId: '7x' }), null],
  [native('orderDetail', { orderId: 7 }), null],
  [native('chat', { groupId: 'g', userId: 'u' }), ['group', 'g']],
  [native('chat', { groupId: '', userId: 'u', name: '林' }), ['chat', 'u', '林', { isNameClaimed: true }]],
  [native('chat', {}), ['toast', '跳转到目标会话失败']],
  [
    native('privateLive', { roomId: '9' }),
    ['live', expect.objectContaining({ roomId: '9', userId: 'peer' })],
  ],
  [native('privateLive', { roomId: '' }), null],
  [native('product', {}), ['toast', '无效的商品']],
  [native('product', { skuId: '3' }), null],
  [native('designerSettle', { applyId: '4' }), ['settle', 4]],
  [native('designerSettle', { applyId: '' }), ['fault', '查看详情失败']],
  [native('constructor', {}), null],
  [{ type: 'custom', targetUrl: 'a' }, null],
])('a button with the action %j has the effect %j', async (...[action, effect, role = Role.customer]) => {
  effects.length = 0;
  imContext.role = role;
  TemplateActionUtil.handleTemplateAction('any', TemplateAction.fromJson(action), { userId: 'peer' });
  await new Promise(resolve => setTimeout(resolve));
  expect(effects).toEqual(effect ? [effect] : []);
});
