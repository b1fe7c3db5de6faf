/* global SETTINGS */
const query = new URLSearchParams(location.search);
const originType = query.get('originType') ?? '';

for (const image of document.querySelectorAll('[data-picture]'))
  image.src = `${SETTINGS.storage}sites/${image.dataset.picture}.webp`;

const send = (id, channel, message) =>
  document
    .getElementById(id)
    ?.addEventListener('click', () => window[channel].postMessage(JSON.stringify(message)));

send('back', '_APP_ACTION_pageBack', {});
send('ask', '_APP_ACTION_openChatCustomerService', { textData: '我想了解施工服务', originType });
send('buy', '_APP_ACTION_sendProductInformation', {
  id: Number(query.get('skuId')),
  categoryTypeId: 10,
  originType,
});
