import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { ChatQuotationUrlType } from '../config/vesk_im_config';
import { imContext } from '../im_context';

const TYPES: Record<ChatQuotationUrlType, number> = { [ChatQuotationUrlType.action_new]: 2 };

export class UrlUtil {
  /** Null if the URL is not http(s): URLs from other users must not open a local file. */
  static webAddress = (url: string | null | undefined) => (url && /^https?:\/\//i.test(url) ? url : null);

  static withQuery = (url: string, query: string) => `${url}${url.includes('?') ? '&' : '?'}${query}`;

  /** The URL of the page for writing a quotation. `token` is only checked: the page gets it from the web view. */
  static getQuotationUrl(
    customerId: number | null,
    token: string | null,
    type: ChatQuotationUrlType,
    workerId: number | null,
  ): string | null {
    const fault = !token ? '报价单功能异常' : workerId === null ? '创建报价单异常' : null;
    if (fault) {
      ToastUtil.showNegativeToast(fault);
      return null;
    }
    const query = `customerId=${customerId}&workerId=${workerId}&type=${TYPES[type]}`;
    return `${imContext.newH5Url}app-pages/quotation/edit.html?${query}`;
  }
}
