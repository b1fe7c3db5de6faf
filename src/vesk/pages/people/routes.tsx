import { notBuilt } from '@/vesk_base/router/not_built';

export interface DesignerHomeArg {
  userId: number;
  isShowWorkerBottomBtn: boolean;
  isShowSendMsg: boolean;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/designerHomePage': { arg: DesignerHomeArg };
    '/userEvaluationPage': { arg: { userId: number } };
  }
}

export const peopleRoutes = [
  notBuilt('/designerHomePage', '设计师主页'),
  notBuilt('/userEvaluationPage', '用户评价'),
];
