import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

interface Options {
  canSendMessage: boolean;
  /** Runs when the page has been closed, or gone back to. */
  onReturn?: () => void;
}

/** Opens somebody's home page, or goes back to it when it is open already. */
export const openProfile = (userId: number, { canSendMessage, onReturn }: Options) =>
  void NavigatorUtils.push('/designerHomePage', {
    params: { userId, isShowWorkerBottomBtn: false, isShowSendMsg: canSendMessage },
    popCondition: ({ arguments: it }) => (it as { userId?: number } | null)?.userId === userId,
  }).then(onReturn);
