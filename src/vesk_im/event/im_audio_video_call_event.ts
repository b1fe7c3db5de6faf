import { RtcActionType } from '../entity/calls/call_entities';
import { imContext } from '../im_context';
import { PLATFORM } from '../utils/person_ids';
import { IMRtcManager } from '../utils/rtc/im_rtc_manager';

/** The call server has reported an action in a call. */
export class ImAudioVideoCallEvent {
  constructor(
    readonly action: number,
    readonly isC2C: boolean,
    readonly roomId: number,
    readonly sender: string | null,
  ) {}

  /** Accepts only reports from the server and the two users of the call: any other user could send a fake one. */
  get isOfCurrentCall() {
    const { roomId, otherEntity } = IMRtcManager.instance;
    return this.roomId === roomId && [PLATFORM, imContext.tid, otherEntity?.userId].includes(this.sender);
  }

  get getActionOfEndCall() {
    const isEnding =
      this.action === RtcActionType.HangUp || (this.isC2C && this.action === RtcActionType.BUSY);
    return isEnding && this.isOfCurrentCall;
  }
}
