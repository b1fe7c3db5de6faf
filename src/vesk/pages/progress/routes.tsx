import { notBuilt } from '@/vesk_base/router/not_built';

export interface BuildProgressPageArgs {
  groupId?: string;
  recordId: number;
  stageId?: number | null;
}

export interface BuildProgressDetailPageArgs {
  recordId: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/buildProgressPage': { arg: BuildProgressPageArgs };
    '/buildProgressDetailPage': { arg: BuildProgressDetailPageArgs };
  }
}

export const progressRoutes = [
  notBuilt('/buildProgressPage', '施工进度'),
  notBuilt('/buildProgressDetailPage', '进度详情'),
];
