import { RtcActionType } from '../entity/calls/call_entities';
import { imContext } from '../im_context';
import { PLATFORM } from '../utils/person_ids';
import { IMRtcManager } from '../utils/rtc/im_rtc_manager';

/** The call server tells what has become of a call. */
export class ImAudioVideoCallEvent {
  constructor(
    readonly action: number,
    readonly isC2C: boolean,
    readonly roomId: number,
    readonly sender: string | null,
  ) {}

  /** The server writes in its own name or in that of one of the two; anybody else could send such a message too. */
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
