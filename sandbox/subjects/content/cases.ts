/*
 * Serves the cases of the designers as lists, details, counters and web pages. `CaseBook` finds a
 * case and builds its card for the asking user, and `People` adds facts about the author. Likes
 * and collections go through the book, while views and plays are counted on the case object
 * itself. The two HTML and panorama routes use the same cases for visitors outside the app.
 */
import { fillInAddresses } from '../../addresses';
import { CaseBook } from '../../books/case_book';
import { People } from '../../books/people';
import { detailsOf, goodsOf, roomsOf } from '../../seed/content/case_details';
import { SILENT_FILM } from '../../seed/content/home_cases';
import type { World } from '../../world';
import { page } from '../app/web_site';

/** The designers' cases, panoramas and short videos, with their likes, collections and views. */
export default function cases(world: World) {
  const { api, openApi, server, neighbour } = world;
  const book = CaseBook.of(world);
  const people = new People(world);

  openApi.get('case/v2/list', call => {
    const parentType = call.int('parentType', null);
    const braskId = call.int('braskId', null);
    // Each filter that was not sent is null and lets everything pass; both must hold when both are
    // sent.
    const wanted = book.published.filter(
      it =>
        (parentType === null || it.parentType === parentType) && (braskId === null || it.braskId === braskId),
    );
    const { list, ...place } = call.paged(wanted);
    return { ...place, list: list.map(it => book.card(it, call.user)) };
  });

  openApi.get('case/v2/queryById', call => {
    const it = book.find(call.int('id'));
    const author = { roles: people.find(it.braskId)?.roles, praiseRate: people.praiseRateOf(it.braskId) };
    // Later spreads win over equal keys of the card. The view count is sent once more under the
    // name `viewsCount`.
    return { ...book.card(it, call.user), ...detailsOf(it), ...author, viewsCount: it.viewCount };
  });
  // The found case is thrown away, so the answer has no body of its own.
  openApi.get('case/getPublish', call => void book.find(call.int('id')));
  openApi.get('case/getStates', call => book.states(book.find(call.int('id')).id, call.user));
  for (const path of ['case/v2/commentCount', 'case/commentCount'])
    openApi.get(path, call => book.counters(book.find(call.int('caseId'))));
  openApi.any('relationSpu/skus', call => call.paged(goodsOf(book.find(call.int('relationId')))));

  // `kind` is both the route and the mark that is passed to the book, so the two names have to
  // stay equal.
  for (const kind of ['like', 'collection'] as const) {
    api.post(kind, call => {
      const it = book.find(call.int('relationId'));
      book.toggle(kind, call.user.id, it);
      return { authorId: it.braskId, bizType: 0, relationId: it.id, subBizType: it.parentType };
    });
  }

  openApi.post('view', call => {
    const it = book.find(call.int('relationId'));
    // A case without a count starts from zero, so its first view gives 1. The counters are read
    // after the increase.
    it.viewCount = (it.viewCount ?? 0) + 1;
    return book.counters(it);
  });
  openApi.put('shortVideo/:videoId/viewCount', call => {
    const it = book.find(call.int('videoId'));
    it.playCount = (it.playCount ?? 0) + 1;
  });

  // Never answers, so that the player runs into a timeout.
  neighbour.get(`/storage/${SILENT_FILM}`, (request, reply) => {
    // Tells Fastify that the handler takes over the reply, so the framework sends nothing and the
    // request stays open.
    reply.hijack();
    // The open socket alone no longer keeps the process running, so the server can still exit.
    request.socket.unref();
  });

  /** The data for the web page of a panorama. */
  openApi.get('/static/panorama/description', call => {
    const it = book.find(call.int('id'));
    // Room ids derive from the case: case 12 has 120, 121 and so on. They stay distinct between
    // cases for up to ten rooms each.
    const sceneList = roomsOf(it).map(({ title, url }, index) => ({
      id: it.id * 10 + index,
      title,
      pictureUrl: url,
    }));
    return { pageTitle: it.name, userName: book.person(it.braskId).name, sceneList };
  });

  /** The web page to which a shared link leads. */
  server.get<{ Querystring: { id?: string } }>('/static/case/index.html', (request, reply) => {
    // Searches the published cases directly, so that a miss can be answered with an HTML page. A
    // missing id becomes NaN and matches none.
    const it = book.published.find(other => other.id === Number(request.query.id));
    if (!it) return reply.code(404).type('text/html').send(page('该案例已下架', ''));
    const body = `<style>img { width: 100% }</style><p>${book.person(it.braskId).name}</p>${detailsOf(it).content}`;
    return reply.type('text/html').send(fillInAddresses(page(it.name ?? '', body), request));
  });
}
