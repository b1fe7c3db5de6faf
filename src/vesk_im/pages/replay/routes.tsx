import { notBuilt } from '@/vesk_base/router/not_built';

import type { RoomVideoMediaVO } from '../../entity/roll_live_entity';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    'live/publiceLiveListReplayDetails': { arg: RoomVideoMediaVO };
  }
}

export const replayRoutes = [notBuilt('live/publiceLiveListReplayDetails', '直播回放')];
