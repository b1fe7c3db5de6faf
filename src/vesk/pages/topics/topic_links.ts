import { realText } from '@/vesk_base/utils/real_text';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { HtmlRoute } from '../../config/html_route';
import type { DesignAndCaseEntity, SpecialStoreEntity } from '../../entity/topics/design_entities';
import { openProductPage } from '../../utils/open_product_page';

/** The channel of designs; every other one is about materials. */
export const DESIGN_CHANNEL = 1;

export const businessTypeOf = (channel: number) => (channel === DESIGN_CHANNEL ? '设计' : '材料');

const openWithoutBar = (path: string) =>
  void VeskWebView.enter({ url: HtmlRoute.h5Url + path, appBar: false, statusBar: false, isDarkTheme: true });

/** Opens the web page of a case. It draws its own app bar, below a status bar of this height. */
export function openTopicCase({ id }: DesignAndCaseEntity, statusBarHeight: number) {
  if (id !== null)
    openWithoutBar(`material/case-details.html?id=${id}&token=&app_bar_height=${realText(statusBarHeight)}`);
}

export function openTopicGoods({ id }: SpecialStoreEntity) {
  if (id !== null) openProductPage(id, { appBar: false });
}
