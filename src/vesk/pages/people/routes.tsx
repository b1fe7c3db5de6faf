import { route } from '@/vesk_base/router/vesk_router';

import { UserEvaluationPage } from './evaluations/user_evaluation_page';
import { DesignerHomePage } from './home/designer_home_page';

/** The chat message that shows an intention sheet to a worker. */
export interface IntentionCard {
  type: 'single_intention_card';
  params: { intentionSheetId: number; url: string | null };
}

export interface DesignerHomeArg {
  /** The user whose page opens; 0 for the official account. */
  userId: number;
  /** True for a worker matched by the construction assistant: the page then uses `communicated` and `intention`. */
  isShowWorkerBottomBtn: boolean;
  /** Whether the user has contacted the worker about this intention sheet before. */
  communicated?: boolean;
  intention?: IntentionCard;
  isShowSendMsg: boolean;
}

export interface UserEvaluationArg {
  /** A formatted percentage; may be empty. */
  praiseRate: string;
  braskId: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/designerHomePage': { arg: DesignerHomeArg };
    '/userEvaluationPage': { arg: UserEvaluationArg };
  }
}

export const peopleRoutes = [
  route('/designerHomePage', arg => <DesignerHomePage arg={arg} />, {
    example: () => ({ userId: 3001, isShowWorkerBottomBtn: false, isShowSendMsg: true }),
  }),
  route('/userEvaluationPage', arg => <UserEvaluationPage arg={arg} />, {
    example: () => ({ braskId: 3001, praiseRate: '86%' }),
  }),
];
