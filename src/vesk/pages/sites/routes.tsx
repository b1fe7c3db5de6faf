/*
 * Defines the routes of the site list and the site detail page, and adds their argument types to
 * the router's Routes interface.
 */
import { route } from '@/vesk_base/router/vesk_router';

import { BuildingSiteDetailPage } from './building_site_detail_page';
import { BuildingSiteListPage } from './building_site_list_page';

export interface BuildingSiteDetailArgs {
  id: number | null;
  /** Name of the housing estate, for analytics; may be empty. */
  estateName: string;
}

/**
 * Declaration merging extends the router's own interface. The paths here must match those in
 * sitesRoutes.
 */
declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/buildingSiteListPage': { arg: { title?: string | null } | null };
    '/buildingSiteDetailPage': { arg: BuildingSiteDetailArgs };
  }
}

export const sitesRoutes = [
  route('/buildingSiteListPage', arg => <BuildingSiteListPage title={arg?.title ?? ''} />, {
    example: () => ({ title: '看工地' }),
  }),
  route('/buildingSiteDetailPage', arg => <BuildingSiteDetailPage arg={arg} />, {
    example: () => ({ id: 1, estateName: '翠苑新村' }),
  }),
];
