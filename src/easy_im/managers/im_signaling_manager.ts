import { sdk } from '../im_channel';

/** Only who is online now gets an invitation, and it never times out. */
const delivery = { onlineUserOnly: true, timeout: 0, offlinePushInfo: null };

/** Invitations beyond the chats; each has an id. */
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
