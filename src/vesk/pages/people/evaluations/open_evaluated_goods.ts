import { ask } from '@/vesk_base/api/ask';
import type { AppRoute } from '@/vesk_base/router/app_route';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { QueryEvaluationGoodsApi } from '../../../api/people/designer_home_apis';
import { openProductPage } from '../../../utils/open_product_page';

/** Opens the product of an evaluation if it can still be bought, unless the user has left the page `from` meanwhile. */
export async function openEvaluatedGoods(skuId: number | null, from: AppRoute | null) {
  const goodsState = skuId === null ? null : (await ask(new QueryEvaluationGoodsApi(), { skuId })).result;
  if (VeskApplication.routeObserver.top !== from) return;
  if (skuId !== null && goodsState?.enabled) openProductPage(skuId);
  else ToastUtil.show('商品不存在');
}
