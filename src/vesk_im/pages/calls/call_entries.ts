import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { BUSY_ROOM, CallType, ConnectType, RoleType, RtcActionType } from '../../entity/calls/call_entities';
import { AppImClient } from '../../utils/im/app_im_client';
import { knownPerson } from '../../utils/im/known_person';
import { CallSignals } from '../../utils/rtc/call_signals';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';
import { TrtcUtil } from '../../utils/rtc/trtc_util';
import { OTOCallViewModel } from './oto_call_view_model';
import type { ImRtcOTOCallArg } from './routes';

/** Keeps the call's page on top of pages that open while the phone rings. */
const ON_TOP = { transition: 'inFromBottom', outlastsPages: true } as const;

const IN_A_CALL = '当前您已在通话中，无法再次发起';

const hasUser = async () => !!(await AppImClient.instance.loginManager.getLoginUser().catch(() => null));

const isCurrent = ({ roomId }: ImRtcOTOCallArg) => IMRtcManager.instance.roomId === roomId;

/** Whether the user is in no other call and grants the permissions. If not, a toast tells why. */
export async function mayCall(callType: CallType) {
  if (!IMRtcManager.instance.isCalling) return TrtcUtil.requestCallPermission(callType);
  ToastUtil.show(IN_A_CALL);
  return false;
}

/** Reserves a room for a call on the server. Shows a toast and returns null if that fails. */
export async function reserveRoom(callType: CallType, calledId: string, groupId: string | null = null) {
  const type = callType === CallType.VideoType ? 2 : 1;
  const roomId = await OTOCallViewModel.instance.getRtcRoomId(type, [calledId], groupId, calledId);
  if (roomId === null) ToastUtil.show('发起通话失败，请反馈给服务人员');
  if (roomId !== BUSY_ROOM) return roomId;
  ToastUtil.show('当前通话已被占用，请稍后再试〜');
  return null;
}

/** Cancels a reserved room whose call does not start, so that both users can be called again. */
export const releaseRoom = (roomId: number) =>
  OTOCallViewModel.instance.actionSendServer(RtcActionType.CANCEL, roomId);

/** Calls another user in a reserved room, or reopens the page of the running call. */
export async function enterLaunchPage(callType: CallType, { charId, serviceId, ...call }: ImRtcOTOCallArg) {
  const model = OTOCallViewModel.instance;
  const isReturn = isCurrent(call);
  const isSignedIn = await hasUser();
  if (!isSignedIn) ToastUtil.show('会话初始化中,请稍后再试');
  const mayBegin = isSignedIn && (await TrtcUtil.requestCallPermission(callType));
  if (isReturn && !(mayBegin && isCurrent(call))) return;
  if (!mayBegin || !model.take(call, callType, RoleType.Launch)) {
    if (mayBegin) ToastUtil.show(IN_A_CALL);
    return releaseRoom(call.roomId);
  }
  const isVideo = callType === CallType.VideoType;
  // After the other side has hung up, another invitation would ring forever. So invite only while the call rings.
  if (!isReturn || model.connectType === ConnectType.Waiting) {
    const invite = isVideo ? CallSignals.sendCallOfVideo : CallSignals.sendCallOfAudio;
    void invite({ invitee: call.otherId, roomId: call.roomId, charId, serviceId });
  }
  const path = isVideo ? '/im_rtc/otoVideoLaunchPage' : '/im_rtc/otoAudioLaunchPage';
  void NavigatorUtils.push(path, { params: call, ...ON_TOP });
}

/** Opens or reopens the page of an incoming call. Calls `take` before the first `await`, or two calls could race. */
export async function enterAnswerPage(callType: CallType, call: ImRtcOTOCallArg) {
  const model = OTOCallViewModel.instance;
  const isReturn = isCurrent(call);
  if (!model.take(call, callType, RoleType.Answer)) return;
  const claimed = { name: call.otherName, faceUrl: call.otherFaceUrl };
  const isSignedIn = await hasUser();
  const { name, faceUrl } = isSignedIn && !isReturn ? await knownPerson(call.otherId, claimed) : claimed;
  if (!isCurrent(call)) return;
  Object.assign(IMRtcManager.instance.otherEntity!, { name, faceUrl });
  if (!isSignedIn) return isReturn ? undefined : model.destroyInstance();
  const path = callType === CallType.VideoType ? '/im_rtc/otoVideoAnswerPage' : '/im_rtc/otoAudioAnswerPage';
  const params = { ...call, otherName: name, otherFaceUrl: faceUrl };
  void NavigatorUtils.push(path, { params, ...ON_TOP });
}
