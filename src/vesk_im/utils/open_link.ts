import { CheckUtil } from '@/vesk_base/utils/check_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { imContext } from '../im_context';

/** What a message's link may hold beyond its address: the next line, a "！", the bracket of an emoji. */
const REST = /\s|[^ -~]|\[$/;

/** Opens a link that somebody has written into a message. */
export function openLink(link: string) {
  const url = CheckUtil.urlString(link.split(REST)[0]);
  if (CheckUtil.isUrl(url)) void imContext.onWebViewUrlClick?.(url, '', true);
  else ToastUtil.show('无效的链接~');
}
