import { LogUtil } from '@/platform/log_util';
import { type ChannelError, MissingChannelHandlerError } from '@/platform/native/channel';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { KickedOfflineEvent, UserSigExpiredEvent } from '../event/connection_event';
import { imContext } from '../im_context';

const SENDER_MUTED = '20012';
const SIGNATURE_EXPIRED = '6206';
/** The message service's servers have their own code for an expired signature. A login can fail with either one. */
const SIGNATURE_REFUSED = '70001';

/** The texts for the user, with the SDK's error codes that they stand for. */
const MESSAGES = new Map(
  Object.entries({
    参数无效: [6017],
    IO操作失败: [6022],
    数据解析失败: [6027],
    内存不足: [6028],
    PB异常: [6001, 6002],
    数据库操作异常: [6005, 6019],
    '文件不存在，请检查文件路径是否正确': [7004],
    '文件大小超出了限制，请检查文件路径是否正确': [7005],
    文件不能为空: [7006],
    '文件打开失败，请检查文件是否存在': [7007],
    '登录状态异常，请您重新登录': [6014, 6026],
    TLS异常: [7503, 7504, 7505, 7506, 7507, 7508],
    '会话无效，请检查登录状态': [6004],
    文件传输失败: [6006, 6007],
    文件传输上传失败: [6008],
    文件传输下载失败: [6009],
    网络请求失败: [6010],
    无效的消息: [6016, 6021],
    消息长度超出限制: [8001],
    消息KEY错误: [8002],
    图片转换异常: [8003],
    群组ID非法: [8501, 10015],
    群名称非法: [8502],
    群简介非法: [8503],
    群公告非法: [8504],
    群头像非法: [8505],
    群名片非法: [8506],
    超过群组成员数的限制: [8507],
    群操作异常: [8508, 8509],
    '不允许邀请0个成员,请检查后重试': [8510],
    好友操作异常: [9001, 9002, 9003, 9004, 9005],
    SSO异常: [9501, 9502, 9503],
    数据包异常: [9504, 9505],
    '网络请求频繁，请稍后重试': [9506, 9507],
    '网络连接超时，请等网络恢复后重试': [9510],
    网络连接已被拒绝: [9511],
    '暂无可用网络，请等网络恢复后重试': [9512],
    正在重连中: [9514, 9517],
    '网络不稳定，请检查网络连接是否正常': [9508, 9518, 9519, 9520, 9523],
    'IM HTTP解析错误': [60002, 60003],
    请求参数异常: [60004, 60005],
    'IM AppID已失效': [60006],
    'IM AppID被禁用': [60016],
    IM套餐包已到期并停用: [60020],
    '文本中可能包含敏感词汇,消息发送失败': [80001],
    '消息包体过长，发送失败': [80002],
    '用户信息已失效，请重新登录': [70001],
    '用户信息异常，请重新登录': [70002, 70003, 70005, 70009, 70013, 70014, 70016],
    'IM 非法AppID': [70020],
    请求的用户帐号不存在: [70107],
    '因安全原因被限制登录，请不要频繁登录': [70114],
    '网络异常，请重试': [20004],
    '您已被禁言，消息发送失败': [Number(SENDER_MUTED)],
    '消息超过了时间限制，撤回失败': [20016, 10031],
    '待撤回的消息不存在，请检查': [20022, 10030],
    该消息已被撤回: [20023],
    群组不存在: [10010],
    群已满员: [10014],
    发消息的频率超限: [10023],
    '群@数量超过上限': [10053],
    'IM 内部错误': [7501, 7502, 9509, 9513, 9515, 9516],
  }).flatMap(([message, codes]) => codes.map(code => [String(code), message])),
);

/** The codes for network errors and timeouts. */
const OUTAGES = new Set(
  [6010, 9508, 9510, 9511, 9512, 9514, 9517, 9518, 9519, 9520, 9523, 20004].map(String),
);

/** The codes that the app handles itself instead of showing a text. */
const ACTIONS: Record<string, () => void> = {
  6013: () => ImErrorUtil.onNotStarted?.(),
  [SIGNATURE_EXPIRED]: () => VeskApplication.eventBus.fire(new UserSigExpiredEvent()),
  6208: () => VeskApplication.eventBus.fire(new KickedOfflineEvent()),
};

const codeOf = (error: unknown) => String((error as Partial<ChannelError>).code);

/** Shows the SDK's errors to the user, and reports them to the app. */
export class ImErrorUtil {
  /** Called when a method of the SDK has failed because the SDK is not running. Starts it. */
  static onNotStarted: (() => void) | null = null;

  /** Whether a retry may succeed. Other errors would occur again. */
  static isOutage = (error: unknown) => OUTAGES.has(codeOf(error));

  static isExpiry = (error: unknown) => [SIGNATURE_EXPIRED, SIGNATURE_REFUSED].includes(codeOf(error));

  /** Runs the action for a code. Returns false if there is none. */
  static runAction(code: string | null): boolean {
    const act = code !== null && Object.hasOwn(ACTIONS, code) ? ACTIONS[code] : null;
    act?.();
    return !!act;
  }

  /**
   * Handles an error of the SDK. `showToast: false` only hides the toast for a muted sender: live rooms have their own.
   */
  static handleImErrorCode(code: string | null, message: string | null, showToast: boolean) {
    if (!ImErrorUtil.runAction(code) && (showToast || code !== SENDER_MUTED))
      ToastUtil.showNegativeToast(MESSAGES.get(code ?? ''));
    LogUtil.v(`${message ?? ''}-${code ?? ''}`);
  }

  /** Handles the error of an SDK method that the user has not triggered. Without the SDK, it shows no toast. */
  static handleOwnException(error: unknown) {
    ImErrorUtil.handleImException(error, { showToast: !(error instanceof MissingChannelHandlerError) });
  }

  static handleImException(
    error: unknown,
    { conversationID = null, showToast = true }: { conversationID?: string | null; showToast?: boolean } = {},
  ) {
    const { code, message, details } = error as Partial<ChannelError>;
    if (code === undefined) {
      const text = message ?? String(error);
      LogUtil.v(text);
      if (showToast)
        ToastUtil.showNegativeToast(error instanceof MissingChannelHandlerError ? '聊天功能暂不可用' : text);
      return;
    }
    ImErrorUtil.handleImErrorCode(code, message ?? null, showToast);
    imContext.onUploadError?.('IM', details ?? '', { code, imId: conversationID });
  }
}
