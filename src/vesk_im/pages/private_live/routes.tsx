import { route } from '@/vesk_base/router/vesk_router';

import { imContext } from '../../im_context';
import { PrivateLivePage } from './private_live_page';

export interface PrivateLiveArg {
  /** The group whose chat the room shows. If null, it shows the private chat with `userId`. */
  groupId: string | null;
  userId: string | null;
  /** The host's account id, both at the message service and in the real-time room. */
  hostTencentId: string | null;
  hostName: string | null;
  hostJobName: string | null;
  roomId: number;
  /** "1" if the user has accepted an invitation, "0" if the user comes from a chat. */
  fromDialog: string;
  /** Where the end page leads back to. */
  goBackPath: string;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/live/livePrivate': { arg: PrivateLiveArg };
  }
}

export const privateLiveRoutes = [
  route('/live/livePrivate', arg => <PrivateLivePage arg={arg} />, {
    example: async () => {
      const reply = await fetch(new URL('/_test/invite', imContext.apiUrl).href, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ user: 'anna', live: 'designer' }),
      });
      const { roomId, groupID } = (await reply.json()) as { roomId: number; groupID: string };
      const host = { hostTencentId: 'brask_3001', hostName: '林屿', hostJobName: '设计师' };
      return { ...host, roomId, groupId: groupID, userId: null, fromDialog: '1', goBackPath: '' };
    },
  }),
];
