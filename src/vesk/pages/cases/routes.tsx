import { notBuilt } from '@/vesk_base/router/not_built';

export interface CaseDetailsArg {
  caseId: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/casePictureDetailsPage': { arg: CaseDetailsArg };
  }
}

export const casesRoutes = [notBuilt('/casePictureDetailsPage', '案例详情')];
