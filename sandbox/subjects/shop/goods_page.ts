/*
 * Builds the page on which one sku of a product is shown, with the person to contact about it. The
 * handler finds the product and sku, chooses the adviser, and lets `bodyOf` put the HTML together
 * from rows. Data for the page's script travels inside the HTML as the constant `GOODS`. An
 * unknown sku gets the prepared `GONE` page with status 404.
 */
import { FOR_A_HOUSE, isDelivered } from '@/vesk/entity/checkout/product_category';
import { yuan } from '@/vesk_base/utils/money';

import { fillInAddresses } from '../../addresses';
import { designers, type Professional } from '../../seed/people';
import { findSku, nameOf, type Product, type Sku } from '../../seed/shop/products';
import { workers } from '../../seed/workers';
import type { World } from '../../world';
import { card, cardPage, page } from '../app/web_site';

const GONE = cardPage('商品已下架', card('<p class="centred">看看别的商品吧。</p>'), { isBare: true });

/** Matches an `originType` that contains the id of the person on whose home page the product was opened. */
const FROM_HOME_PAGE = /^2\|(\d+)\|/;

type Request = { Querystring: { sku_id?: string; originType?: string } };

/** The web page of a product, on which users can buy it or contact its designer. */
export default function goodsPage({ server }: World) {
  server.get<Request>('/static/goods-details/index.html', (request, reply) => {
    const found = findSku(Number(request.query.sku_id));
    // Set before the check, so that the 404 page is sent as HTML too.
    void reply.type('text/html');
    if (!found) return reply.code(404).send(GONE);
    // An `originType` starting with `2|17|` gives the seller id 17. Without a match the result is
    // NaN, which equals no id, so the product's own adviser is used.
    const { product, sku } = found;
    // Several people sell the same service: users contact the one from whose home page they have come.
    const sellerId = Number(FROM_HOME_PAGE.exec(request.query.originType ?? '')?.[1]);
    const adviser = [...designers, ...workers].find(it => it.id === sellerId) ?? adviserOf(product);
    return reply.send(fillInAddresses(page(product.name, bodyOf(product, sku, adviser)), request));
  });
}

/**
 * `text` goes in as markup, which the row for the chosen variant needs for its `span`.
 */
const row = (label: string, text: string) => `<p class="row"><small>${label}</small>${text}</p>`;

/**
 * If no designer has the product's `designerId`, the remainder picks one, and the same product
 * keeps the same person: with 8 designers, product 19 gets index 3.
 */
const adviserOf = ({ id, designerId }: Product) =>
  designers.find(it => it.id === designerId) ?? designers[id % designers.length]!;

function bodyOf(product: Product, sku: Sku, adviser: Professional) {
  const { name, categoryTypeId, unitName, deposit, minimumOrderQuantity: least } = product;
  const designer = { userId: adviser.id, userName: adviser.name ?? '' };
  // The page declares this as `GOODS` before it loads `goods.js`, so the script can read it as
  // soon as it runs.
  const goods = { id: sku.id, name, categoryTypeId, skuIds: product.skus.map(it => it.id), designer };
  const picture = sku.imageUrl ?? product.imageUrl;
  // Rows that don't apply are empty strings and vanish when joined: a minimum of 1 or a missing
  // deposit shows nothing.
  return [
    '<link rel="stylesheet" href="goods.css" />',
    `<img src="${picture}" alt="" class="${picture.includes('menus/') ? '' : 'scene'}" />`,
    `<p class="price">￥<b id="price">${yuan(sku.price)}</b> / ${unitName}</p>`,
    row('已选', `<span id="variant">${nameOf(product, sku.valueIds)}</span>`),
    least > 1 ? row('起购', `${least}${unitName}`) : '',
    deposit ? row('押金', `每${unitName} ￥${yuan(deposit)}，完工后退还`) : '',
    row('服务', serviceOf(categoryTypeId)),
    row('设计师', designer.userName),
    '<footer><button id="back">返回</button><button id="ask">咨询设计师</button><button id="buy">立即购买</button></footer>',
    `<script>const GOODS = ${JSON.stringify(goods)};</script><script src="goods.js"></script>`,
  ].join('');
}

/**
 * Delivered goods are recognised first; the remaining types are split into those ordered for a
 * house and those that need an appointment.
 */
function serviceOf(categoryTypeId: number) {
  if (isDelivered(categoryTypeId)) return '送货上门，签收后 7 天内可退';
  return categoryTypeId === FOR_A_HOUSE ? '按房屋下单，费用由平台托管' : '下单后 24 小时内与您约定上门时间';
}
