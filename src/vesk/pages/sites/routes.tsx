import { notBuilt } from '@/vesk_base/router/not_built';

export interface BuildingSiteDetailArgs {
  id: number;
  estateName: string;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/buildingSiteListPage': { arg: { title?: string } | null };
    '/buildingSiteDetailPage': { arg: BuildingSiteDetailArgs };
  }
}

export const sitesRoutes = [
  notBuilt('/buildingSiteListPage', '在施工地'),
  notBuilt('/buildingSiteDetailPage', '工地详情'),
];
