import { route } from '@/vesk_base/router/vesk_router';

import { OnlineWatcherApi } from '../../api/progress/online_watcher_api';
import type { Types } from '../../entity/progress/online_watcher_progress_entity';
import { BuildProgressPage } from './build_progress_page';
import { BuildProgressDetailPage } from './detail/build_progress_detail_page';

export interface BuildProgressPageArgs {
  /** The service's chat group; empty if it has none, undefined for a user who only watches the site. */
  imGroupId?: string;
  /** Id of the service's record. */
  recordId: number;
  /** The stage to scroll to. */
  stageId?: number | null;
}

export interface BuildProgressDetailPageArgs {
  types: Types[];
  /** Indexes of the stage to open, and of the item in it. */
  index: number;
  subIndex: number;
  /** The service's chat group; empty if it has none, `GUEST` for a user who only watches the site. */
  imGroupId: string;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/buildProgressPage': { arg: BuildProgressPageArgs };
    '/buildProgressDetailPage': { arg: BuildProgressDetailPageArgs };
  }
}

export const progressRoutes = [
  route('/buildProgressPage', arg => <BuildProgressPage arg={arg} />, {
    example: () => ({ recordId: 5001, imGroupId: 'trv_5001_1_6' }),
  }),
  route('/buildProgressDetailPage', arg => <BuildProgressDetailPage arg={arg} />, {
    example: async () => {
      const { result } = await new OnlineWatcherApi().start({ recordId: 5001 });
      return { types: result?.types ?? [], index: 2, subIndex: 0, imGroupId: 'trv_5001_1_6' };
    },
  }),
];
