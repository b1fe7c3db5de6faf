/*
 * Registers the case picture page under its path and, by merging into the router's `Routes`, ties
 * that path to the argument type `CaseDetailsArg`.
 */
import { route } from '@/vesk_base/router/vesk_router';

import { CasePictureDetailsPage } from './case_picture_details_page';

export interface CaseDetailsArg {
  caseId: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/casePictureDetailsPage': { arg: CaseDetailsArg };
  }
}

export const casesRoutes = [
  route('/casePictureDetailsPage', arg => <CasePictureDetailsPage arg={arg} />, {
    example: () => ({ caseId: 7001 }),
  }),
];
