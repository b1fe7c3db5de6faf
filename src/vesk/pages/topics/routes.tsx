import { notBuilt } from '@/vesk_base/router/not_built';

export interface DesignTopicTabPageArg {
  /** 1 for designs, anything else for materials. */
  type: number;
  title: string;
  /** The tab shown first. */
  index?: number;
}

export interface SpecialDetailPageArg {
  id: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/designTopicPage': { arg: DesignTopicTabPageArg };
    '/specialDetailPage': { arg: SpecialDetailPageArg };
  }
}

export const topicsRoutes = [
  notBuilt('/designTopicPage', '设计专题'),
  notBuilt('/specialDetailPage', '专题详情'),
];
