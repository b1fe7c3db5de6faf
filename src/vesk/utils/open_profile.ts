import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

interface Options {
  canSendMessage: boolean;
  /** Called when the profile page has closed. */
  onReturn?: () => void;
}

/** Opens a user's profile page, or returns to it if it is already open. */
export const openProfile = (userId: number, { canSendMessage, onReturn }: Options) =>
  void NavigatorUtils.push('/designerHomePage', {
    params: { userId, isShowWorkerBottomBtn: false, isShowSendMsg: canSendMessage },
    popCondition: ({ arguments: it }) => (it as { userId?: number } | null)?.userId === userId,
  }).then(onReturn);
