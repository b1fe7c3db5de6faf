import { route } from '@/vesk_base/router/vesk_router';

import { UserEvaluationPage } from './evaluations/user_evaluation_page';
import { DesignerHomePage } from './home/designer_home_page';

/** The message with which an intention sheet goes to a worker. */
export interface IntentionCard {
  type: 'single_intention_card';
  params: { intentionSheetId: number; url: string | null };
}

export interface DesignerHomeArg {
  /** 0 for the official account. */
  userId: number;
  /** For a worker whom the construction assistant has matched; the next two belong to it. */
  isShowWorkerBottomBtn: boolean;
  /** The user has got in touch with him about this sheet before. */
  communicated?: boolean;
  intention?: IntentionCard;
  isShowSendMsg: boolean;
}

export interface UserEvaluationArg {
  /** Ready to be shown; may be empty. */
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
