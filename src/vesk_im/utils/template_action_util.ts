import { LogUtil } from '@/platform/log_util';
import { anyText, bool, text } from '@/vesk_base/entity/record';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { TextUtils } from '@/vesk_base/utils/text_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import type { TemplateAction } from '../entity/chat/template_card_entities';
import { imContext } from '../im_context';
import { VeskIM } from '../vesk_im';
import { knownPerson } from './im/known_person';
import { bareIdOf, tidOf } from './person_ids';
import { UrlUtil } from './url_util';

/** The chat that contains the card. Empty for cards in lists of notices. */
interface CardPlace {
  groupId?: string | null;
  userId?: string | null;
  closeKeyboard?: () => void;
}

type Params = Record<string, unknown>;

/** Returns an empty string for a missing value, and throws if the value is no string. */
const textOf = (value: unknown) => text.read(value ?? '');

/** Calls `onId` with the number in `value`, or `onMissing` if it is empty. Ignores other texts. */
function withId(value: unknown, onId: ((id: number) => void) | undefined, onMissing?: () => void) {
  const digits = textOf(value);
  if (!digits || digits === 'null') return onMissing?.();
  const id = TextUtils.getIntByStr(digits);
  if (id !== null) onId?.(id);
}

const NATIVE: Record<string, (params: Params, place: CardPlace) => unknown> = {
  personal(params) {
    const canSendMessage = bool.read(params.canSendMessage ?? false);
    if (imContext.isUserApp) {
      const digits = bareIdOf(textOf(params.userId));
      return withId(digits, id => imContext.onUserAvatarClick?.(id, { canSendMessage }));
    }
    const userId = tidOf(anyText.read(params.userId ?? ''));
    return NavigatorUtils.push('/im/personalPage', {
      params: { groupId: textOf(params.groupId), userId, canSendMessage },
    });
  },

  async privateLive(params, { groupId = null, userId = null }) {
    const roomId = textOf(params.roomId);
    if (TextUtils.getIntByStr(roomId) === null) return;
    const hostId = textOf(params.hostId);
    const host = await knownPerson(hostId, { name: textOf(params.hostName), faceUrl: null });
    return VeskIM.instance.enterPrivateLive({
      groupId,
      userId,
      roomId,
      hostJobName: textOf(params.jobName),
      hostName: host.name ?? '',
      hostTencentId: hostId,
      fromDialog: '0',
      goBackPath: '/im/chat',
    });
  },

  orderDetail: ({ orderId }) =>
    withId(orderId, imContext.onIMOrderDetailClick, () => ToastUtil.show('无效的订单')),

  chat(params, { closeKeyboard }) {
    const [groupId, userId, name] = [textOf(params.groupId), textOf(params.userId), textOf(params.name)];
    if (!groupId && !userId) return ToastUtil.show('跳转到目标会话失败');
    closeKeyboard?.();
    return groupId
      ? VeskIM.instance.enterServiceGroupConversation(groupId)
      : VeskIM.instance.enterC2CConversation(userId, name, { isNameClaimed: true });
  },

  // Only checks the id: products can only be opened from live rooms, which handle that themselves.
  product: ({ skuId }) => withId(skuId, undefined, () => ToastUtil.show('无效的商品')),

  designerSettle: ({ applyId }) =>
    withId(applyId, imContext.onDesignerSettleClick, () => ToastUtil.showNegativeToast('查看详情失败')),
};

function openWebPage({ targetUrl, isNewH5Url, params }: TemplateAction) {
  if (!targetUrl) return ToastUtil.showNegativeToast('页面链接不存在');
  const site = isNewH5Url ? imContext.newH5Url : imContext.h5Url;
  const url = targetUrl.startsWith('http')
    ? targetUrl
    : UrlUtil.withQuery(site + targetUrl, `isCustomer=${imContext.isUserApp ? 1 : 0}`);
  return imContext.onWebViewUrlClick?.(url, '', bool.read(params?.showAppBar ?? true));
}

/** Runs the actions of cards. The chat handles actions of the type "custom" itself. */
export class TemplateActionUtil {
  static handleTemplateAction(_messageType: string | null, action: TemplateAction, place: CardPlace = {}) {
    const run = async () => {
      const router = action.targetRouter ?? '';
      if (action.type === 'h5') await openWebPage(action);
      if (action.type === 'native' && Object.hasOwn(NATIVE, router))
        await NATIVE[router]!(action.params ?? {}, place);
    };
    run().catch(error => LogUtil.v(error, { tag: 'VeskIM' }));
  }
}
