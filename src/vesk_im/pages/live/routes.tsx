import { route } from '@/vesk_base/router/vesk_router';

import { LiveListItemApi } from '../../api/public_room_apis';
import type { RollLiveOnePageResEntity } from '../../entity/live/roll_live_entity';
import { untilSignedIn } from '../../utils/im/until_signed_in';
import { RollLivePage } from './feed/roll_live_page';
import { LiveEndPage, LiveEndType } from './live_end_page';

export interface RollLivePageArg {
  /** The index of the first item to show, within `onePageData`. */
  index: number;
  onePageData: RollLiveOnePageResEntity;
  /** The type of the items in `onePageData`; negative for a list that mixes the types. */
  currentType: number | null;
  /** The types in the order in which the feed shows them. */
  typeList: number[];
  fromRouteName: string;
}

export interface LiveEndArg {
  hostName: string | null;
  hostHeaderImg: string | null;
  /** The path of the page to go back to. By default, the previous page. */
  goBackPath?: string | null;
  hostJobName: string | null;
  type?: LiveEndType | null;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/live/rollLivePage': { arg: RollLivePageArg };
    '/live/liveEndPage': { arg: LiveEndArg };
  }
}

export const liveRoutes = [
  route('/live/rollLivePage', arg => <RollLivePage arg={arg} />, {
    example: async () => {
      await untilSignedIn();
      const { result } = await new LiveListItemApi().start({ type: -1, rows: 10, page: 1 });
      return { index: 0, onePageData: result!, currentType: -1, typeList: [], fromRouteName: '/root' };
    },
  }),
  route('/live/liveEndPage', arg => <LiveEndPage arg={arg} />, {
    example: () => ({
      hostName: '林屿',
      hostHeaderImg: '',
      hostJobName: '设计师',
      type: LiveEndType.private,
    }),
  }),
];
