/*
 * Starts a voice or video call from a chat. Once the kind of call is chosen, a chat with one
 * person leads to the launch page with a reserved room, while groups and customer service chats
 * lead to the page for selecting a member.
 */
import { BottomSheetDialog } from '@/vesk_base/widgets/dialogs/bottom_sheet_dialog';
import { showSheet } from '@/vesk_base/widgets/dialogs/popups';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import { BusinessType } from '../../../config/vesk_im_config';
import { TrcImCallType } from '../../../entity/calls/audio_video_signaling_entity';
import { CallType } from '../../../entity/calls/call_entities';
import { VeskIM } from '../../../vesk_im';
import { VeskIMApplication } from '../../../vesk_im_application';
import { enterLaunchPage, mayCall, reserveRoom } from '../../calls/call_entries';
import type { ChatArg } from '../routes';

/** Lets the user choose a voice or a video call, in a group also the member, and starts it. */
export async function showCallDialog({ id = null, userID, groupID = null, businessType }: ChatArg) {
  const choice = await showSheet<number>(close => (
    <BottomSheetDialog items={['语音通话', '视频通话']} onTap={close} />
  ));
  // Null and negative values start no call. Otherwise the index follows the items above: 0 is
  // voice, 1 is video.
  if (choice === null || choice < 0) return;
  const isVideo = choice > 0;
  const isCustomerService = businessType === BusinessType.customerService;
  if (userID && !isCustomerService)
    return callPerson(userID, isVideo ? CallType.VideoType : CallType.AudioType);
  VeskIM.instance.enterOTOSelectMemberPage({
    id,
    groupId: groupID,
    trcImCallType: isVideo ? TrcImCallType.video : TrcImCallType.audio,
    gioCharId: isCustomerService ? (groupID ?? userID ?? null) : null,
  });
}

async function callPerson(otherId: string, callType: CallType) {
  // Asked first, so that no room is reserved for a call that may not take place.
  if (!(await mayCall(callType))) return;
  // Both requests run at the same time under one loading indicator. A failed profile request
  // becomes null, and the call goes on without name and picture.
  const [roomId, person] = await VeskLoading.during(
    Promise.all([
      reserveRoom(callType, otherId),
      VeskIMApplication.instance.getUserInfo(otherId).catch(() => null),
    ]),
  );
  if (roomId === null) return;
  const { nickName: otherName = null, faceUrl: otherFaceUrl = null } = person ?? {};
  await enterLaunchPage(callType, { roomId, otherId, otherName, otherFaceUrl });
}
