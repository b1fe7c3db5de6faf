import { notBuilt } from '@/vesk_base/router/not_built';

export interface ServiceDetailArg {
  recordId: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/myService': Plain;
    '/serviceDetail': { arg: ServiceDetailArg };
    '/constructService': Plain;
  }
}

export const servicesRoutes = [
  notBuilt('/myService', '我的服务'),
  notBuilt('/serviceDetail', '服务详情'),
  notBuilt('/constructService', '施工服务'),
];
