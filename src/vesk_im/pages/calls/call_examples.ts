import { CallType, RoleType } from '../../entity/calls/call_entities';
import { imContext } from '../../im_context';
import { untilSignedIn } from '../../utils/im/until_signed_in';
import { VeskIMApplication } from '../../vesk_im_application';
import { OTOCallViewModel } from './oto_call_view_model';
import type { ImRtcOTOCallArg } from './routes';

const DESIGNER = 'brask_3001';

/** A call with the sandbox's designer, for tools that open a call's page by its name. */
export async function exampleCall(callType: CallType, roleType: RoleType): Promise<ImRtcOTOCallArg> {
  const model = OTOCallViewModel.instance;
  await untilSignedIn();
  await model.quit();
  const designer = imContext.tid ? await VeskIMApplication.instance.getUserInfo(DESIGNER) : null;
  const type = callType === CallType.VideoType ? 2 : 1;
  const reserved = designer && (await model.getRtcRoomId(type, [DESIGNER], null, DESIGNER));
  // The designer's line may be busy (-1). The page opens with any room number.
  const roomId = Math.max(reserved ?? 1, 1);
  const call = {
    roomId,
    otherId: DESIGNER,
    otherName: designer?.nickName ?? null,
    otherFaceUrl: designer?.faceUrl ?? null,
  };
  model.take(call, callType, roleType);
  return call;
}
