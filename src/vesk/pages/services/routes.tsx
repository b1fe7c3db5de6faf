/*
 * Registers the service pages with the router and declares their paths and arguments for type
 * checking.
 */
import { route } from '@/vesk_base/router/vesk_router';

import { ConstructServiceDetailPage } from './construct_service_detail_page';
import { MyServiceDetailPage } from './detail/my_service_detail_page';
import { MyServicePage } from './list/my_service_page';

export interface ServiceDetailArg {
  recordId: number;
}

/**
 * The interface merges with the router's own `Routes`, so these entries extend it. Keep them in
 * step with the list below.
 */
declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/myService': Plain;
    '/serviceDetail': { arg: ServiceDetailArg };
    '/constructService': Plain;
  }
}

export const servicesRoutes = [
  route('/myService', () => <MyServicePage />),
  route('/serviceDetail', arg => <MyServiceDetailPage arg={arg} />, { example: () => ({ recordId: 5001 }) }),
  route('/constructService', () => <ConstructServiceDetailPage />),
];
