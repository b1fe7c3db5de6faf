/*
 * Registers one route for each offer at startup, but builds the HTML on each request, because the
 * addresses in it depend on that request. `bodyOf` leaves `{storage}` in the picture's URL, so its
 * result has to pass through `fillInAddresses` before it is sent.
 */
import { fillInAddresses } from '../../addresses';
import { type Offer, offers } from '../../seed/web_pages';
import type { World } from '../../world';
import { card, cardPage, mainButton } from './web_site';

function bodyOf({ slogan, picture, points, steps, button }: Offer) {
  const kind = picture.startsWith('menus/') ? 'icon' : 'scene';
  const texts = Object.entries(points).map(([heading, text]) => `<h2>${heading}</h2><p>${text}</p>`);
  return [
    '<link rel="stylesheet" href="/static/offer.css" />',
    `<header class="${kind}"><h1>${slogan}</h1><img src="{storage}${picture}.webp" alt="" /></header>`,
    card(...texts),
    card('<h2>怎样办理</h2><ol>', ...steps.map(it => `<li>${it}</li>`), '</ol>'),
    `<footer>${mainButton(...button)}</footer>`,
  ].join('');
}

/** The pages of the platform's offers. With "?bar=app" they omit their title bar, because the app shows its own. */
export default function offerPages({ server }: World) {
  for (const [path, offer] of Object.entries(offers))
    server.get<{ Querystring: { bar?: string } }>(`/static/${path}`, (request, reply) => {
      // An offer with `isBare` gets its title bar without "bar" or with a value other than "app";
      // an offer without `isBare` gets none either way.
      const isBare = offer.isBare && request.query.bar !== 'app';
      const html = cardPage(offer.title, bodyOf(offer), { isBare });
      return reply.type('text/html').send(fillInAddresses(html, request));
    });
}
