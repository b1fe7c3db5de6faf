import { notBuilt } from '@/vesk_base/router/not_built';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/smartImConstruct': Plain;
    '/workerInfo': Plain;
    '/chooseWorkerJobPage': Plain;
  }
}

export const assistantRoutes = [
  notBuilt('/smartImConstruct', '施工助手'),
  notBuilt('/workerInfo', '工人信息'),
  notBuilt('/chooseWorkerJobPage', '选择工种'),
];
