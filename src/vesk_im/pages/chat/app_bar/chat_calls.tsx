import { ask } from '@/vesk_base/api/ask';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { BottomSheetDialog } from '@/vesk_base/widgets/bottom_sheet_dialog';
import { showSheet } from '@/vesk_base/widgets/popups';
import { VeskLoading } from '@/vesk_base/widgets/vesk_loading';
import { GetRtcRoomIdApi } from '@/vesk_im/api/call_apis';
import { BusinessType } from '@/vesk_im/config/vesk_im_config';
import { TrcImCallType } from '@/vesk_im/entity/audio_video_signaling_entity';
import { ImSignalingUtils } from '@/vesk_im/utils/rtc/im_signaling_utils';
import { TrtcUtil } from '@/vesk_im/utils/rtc/trtc_util';
import { VeskIM } from '@/vesk_im/vesk_im';
import { VeskIMApplication } from '@/vesk_im/vesk_im_application';

import type { ChatArg } from '../routes';

/** The server's room for somebody who is in a call already. */
const BUSY = -1;

/** Asks for the kind of call and begins it; in a group the choice of a member comes first. */
export async function showCallDialog({ id = null, userID, groupID = null, businessType }: ChatArg) {
  const choice = await showSheet<number>(close => <BottomSheetDialog items={['语音通话', '视频通话']} onTap={close} />);
  if (choice === null || choice < 0) return;
  const isVideo = choice > 0;
  const isCustomerService = businessType === BusinessType.customerService;
  if (userID && !isCustomerService) return callPerson(userID, isVideo);
  VeskIM.instance.enterOTOSelectMemberPage({
    id,
    groupId: groupID,
    trcImCallType: isVideo ? TrcImCallType.video : TrcImCallType.audio,
    gioCharId: isCustomerService ? (groupID ?? userID ?? null) : null,
  });
}

async function callPerson(otherId: string, isVideo: boolean) {
  if (ImSignalingUtils.isCalling) return ToastUtil.show('当前您已在通话中，无法再次发起');
  if (!(await (isVideo ? TrtcUtil.requestTrtcPermission() : TrtcUtil.requestMicPermission()))) return;
  const room = { type: isVideo ? 2 : 1, calledIdList: [otherId], groupId: null, calledId: otherId };
  const [{ result }, person] = await VeskLoading.during(
    Promise.all([ask(new GetRtcRoomIdApi(), room), VeskIMApplication.instance.getUserInfo(otherId).catch(() => null)]),
  );
  const roomId = result?.roomId ?? null;
  if (roomId === null) return ToastUtil.show('发起通话失败，请反馈给服务人员');
  if (roomId === BUSY) return ToastUtil.show('当前通话已被占用，请稍后再试〜');
  const call = { roomId, otherId, otherName: person?.nickName ?? null, otherFaceUrl: person?.faceUrl ?? null };
  await (isVideo ? VeskIM.instance.enterOTOVideoLaunchPage(call) : VeskIM.instance.enterOTOAudioLaunchPage(call));
}
