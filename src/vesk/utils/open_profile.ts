import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

/** Opens somebody's home page, or goes back to it when it is open already. */
export const openProfile = (userId: number, { canSendMessage }: { canSendMessage: boolean }) =>
  void NavigatorUtils.push('/designerHomePage', {
    params: { userId, isShowWorkerBottomBtn: false, isShowSendMsg: canSendMessage },
    popCondition: ({ arguments: it }) => (it as { userId?: number } | null)?.userId === userId,
  });
