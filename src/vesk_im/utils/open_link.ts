import { CheckUtil } from '@/vesk_base/utils/check_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { imContext } from '../im_context';

/** The end of the URL: the matched link may also contain the next line, a "！" or the bracket of an emoji code. */
const URL_END = /\s|[^ -~]|\[$/;

/** Opens a link from the text of a message. */
export function openLink(link: string) {
  const url = CheckUtil.urlString(link.split(URL_END)[0]);
  if (CheckUtil.isUrl(url)) void imContext.onWebViewUrlClick?.(url, '', true);
  else ToastUtil.show('无效的链接~');
}
