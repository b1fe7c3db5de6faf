import { openProductPage } from '../../utils/open_product_page';

/** Opens the page of a product, which is told the case that it was found in and the case's author. */
export function openCaseGoods(
  goodsId: number,
  caseId: number,
  authorId: number | null | undefined,
  { appBar = true } = {},
) {
  const origin = `4|${caseId}|||${authorId ?? -1}`;
  openProductPage(goodsId, { origin, appBar });
}
