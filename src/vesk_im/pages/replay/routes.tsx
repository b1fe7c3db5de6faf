import { route } from '@/vesk_base/router/vesk_router';

import { LiveListItemApi } from '../../api/public_room_apis';
import type { RoomVideoMediaVO } from '../../entity/live/roll_live_entity';
import { LiveReplayPage } from './live_replay_page';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    'live/publiceLiveListReplayDetails': { arg: RoomVideoMediaVO };
  }
}

export const replayRoutes = [
  route('live/publiceLiveListReplayDetails', video => <LiveReplayPage video={video} />, {
    example: async () => {
      const { result } = await new LiveListItemApi().start({ type: -1, rows: 10, page: 1 });
      return result!.list!.find(it => !it.isLive)!.roomVideoMediaVO!;
    },
  }),
];
