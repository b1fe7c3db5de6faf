import { openProductPage } from '../../utils/open_product_page';

/** Opens a product's page and passes it the case where the user found the product, and the case's author. */
export function openCaseGoods(
  goodsId: number,
  caseId: number,
  authorId: number | null | undefined,
  { appBar = true } = {},
) {
  const origin = `4|${caseId}|||${authorId ?? -1}`;
  openProductPage(goodsId, { origin, appBar });
}
