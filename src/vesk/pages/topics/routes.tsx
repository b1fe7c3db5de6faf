import { route } from '@/vesk_base/router/vesk_router';

import { ClosedAtOnce } from './closed_at_once';
import { SpecialDetailPage } from './detail/special_detail_page';
import { DesignTopicTabPage } from './tabs/design_topic_tab_page';

export interface DesignTopicTabPageArg {
  /** 1 for designs, anything else for materials. */
  type: number;
  title: string;
  /** The tab shown first. */
  index?: number;
}

export interface SpecialDetailPageArg {
  id: number;
  name: string;
  /** Text that says why the topic is recommended. */
  reason: string;
  /** The type of its channel, as in `DesignTopicTabPageArg`. */
  type: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/designTopicPage': { arg: DesignTopicTabPageArg };
    '/specialDetailPage': { arg: SpecialDetailPageArg };
  }
}

export const topicsRoutes = [
  route('/designTopicPage', arg => (arg ? <DesignTopicTabPage arg={arg} /> : <ClosedAtOnce />), {
    example: () => ({ type: 1, title: '大师设计' }),
  }),
  route('/specialDetailPage', arg => (arg ? <SpecialDetailPage arg={arg} /> : <ClosedAtOnce />), {
    example: () => ({ id: 601, name: '奶油风：被阳光晒软的家', reason: '本月最多人收藏', type: 1 }),
  }),
];
