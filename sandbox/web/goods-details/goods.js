/* global GOODS */
// The sandbox puts `const GOODS = { id, name, categoryTypeId, skuIds, designer }` before this script.
const originType = new URLSearchParams(location.search).get('originType') ?? '';
let skuId = GOODS.id;

const send = (id, channel, message) =>
  document
    .getElementById(id)
    .addEventListener('click', () => window[channel].postMessage(JSON.stringify(message())));

send('back', '_APP_ACTION_pageBack', () => ({}));
send('ask', '_APP_ACTION_openSingleChat', () => GOODS.designer);
send('buy', '_APP_ACTION_sendProductInformation', () => ({
  id: skuId,
  name: GOODS.name,
  categoryTypeId: GOODS.categoryTypeId,
  originType,
}));

// The app calls this on every open page when the user selects a variant, even one of another product.
window._APP_EVENT_selectSkuInfo = chosen => {
  if (!GOODS.skuIds.includes(chosen.skuId)) return;
  skuId = chosen.skuId;
  document.getElementById('price').textContent = chosen.price;
  document.getElementById('variant').textContent = chosen.skuTextContent;
};
