import { sdk } from '../im_channel';

/** Invitations reach only users who are online now, and never time out. */
const delivery = { onlineUserOnly: true, timeout: 0, offlinePushInfo: null };

/** Invitations outside the chats, such as to a call. Each resolves with the invitation's id. */
export class ImSignalingManager {
  invite(args: { invitee: string; data: string }) {
    return sdk.invoke<string | null>('invite', { ...args, ...delivery });
  }

  inviteInGroup(args: { groupID: string; inviteeList: string[]; data: string }) {
    return sdk.invoke<string | null>('inviteInGroup', { ...args, ...delivery });
  }

  cancel(args: { inviteID: string; data: string }) {
    return sdk.invoke<void>('cancel', args);
  }
}
