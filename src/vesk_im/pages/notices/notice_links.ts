import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { imContext } from '../../im_context';

// Only the customer's app has pages for people and their cases.

export function openPerson(userId: number | null) {
  if (imContext.isUserApp && userId !== null)
    imContext.onUserAvatarClick?.(userId, { canSendMessage: false });
}

export function openContent(id: number | null, kind: number | null, { showComment = false } = {}) {
  if (!imContext.isUserApp) return;
  if (id === null || kind === null) ToastUtil.show('当前案例不存在');
  else imContext.onCaseDetailClick?.(id, kind, showComment);
}
