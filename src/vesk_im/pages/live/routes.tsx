import { notBuilt } from '@/vesk_base/router/not_built';

import type { RollLiveOnePageResEntity } from '../../entity/roll_live_entity';

export interface RollLivePageArg {
  /** Where in the first page the feed begins. */
  index: number;
  onePageData: RollLiveOnePageResEntity;
  currentType: number | null;
  typeList: number[];
  fromRouteName: string;
}

export interface LiveEndArg {
  hostName: string;
  hostHeaderImg: string;
  goBackPath: string;
  hostJobName: string;
  type: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/live/rollLivePage': { arg: RollLivePageArg };
    '/live/liveEndPage': { arg: LiveEndArg };
  }
}

export const liveRoutes = [
  notBuilt('/live/rollLivePage', '直播'),
  notBuilt('/live/liveEndPage', '直播已结束'),
];
