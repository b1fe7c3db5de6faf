/*
 * Serves design topics, their cases and their products from seed data that is read once at the
 * start and shared by all requests. Lists are filtered by type or topic and then cut into pages by
 * `call.paged`. One route renders a case as a web page for links from outside.
 */
import { fillInAddresses } from '../../addresses';
import { People } from '../../books/people';
import { fail } from '../../call';
import { topicSeed } from '../../seed/content/topics';
import { homeProducts } from '../../seed/shop/home_products';
import type { World } from '../../world';
import { barePage } from '../app/web_site';

/** The design topics of both types, with their products and cases. They never change, so they are not stored. */
export default function designTopics(world: World) {
  const { openApi, server } = world;
  const people = new People(world);
  const { topics, cases } = topicSeed();
  // Fails the whole request when the topic is missing, so callers can use the result without a
  // test.
  const find = (id: number) => topics.find(it => it.id === id) ?? fail(404, '专题不存在');

  openApi.get('design-topic', call => call.paged(topics.filter(it => it.type === call.int('type'))));
  // The type is taken from the topic of each case, so a case that names a missing topic would turn
  // the entire list into a 404.
  openApi.get('design-topic-case/list', call =>
    call.paged(cases.filter(it => find(it.designTopicId).type === call.int('type'))),
  );
  openApi.get('design-topic-case/list/id', call => {
    const { id } = find(call.int('designTopicId'));
    return call.paged(cases.filter(it => it.designTopicId === id));
  });

  openApi.get('design-topic/skus', call =>
    call.paged(
      find(call.int('designTopicId')).skuIds.map(id => {
        // Each sku id of a topic has to exist among the home products, because nothing handles a
        // miss here.
        const { fullName: name, imageUrl, price, unitName } = homeProducts.find(it => it.id === id)!;
        // Figures follow from the id and so never vary: id 25 gives 125 sales and counts as new.
        return { id, name, imageUrl, price, unitName, sales: (id * 37) % 400, newProduct: id % 4 === 1 };
      }),
    ),
  );

  openApi.get('design-topic/:id', call => {
    const topic = find(call.int('id'));
    // Null means that the topic names no servicer; an id without a person gives undefined, which
    // JSON leaves out.
    return { ...topic, servicerName: topic.servicerId ? people.find(topic.servicerId)?.name : null };
  });

  server.get<{ Querystring: { id?: string } }>('/static/material/case-details.html', (request, reply) => {
    // A missing or non-numeric id becomes NaN and ends in the 404 page.
    const it = cases.find(other => other.id === Number(request.query.id));
    if (!it)
      return reply.code(404).type('text/html').send(barePage('该案例已下架', '<p>看看别的案例吧。</p>'));
    const pictures = it.thumbnailList.map(url => `<img src="${url}" alt="" />`).join('');
    const style = '<style>img { width: 100%; margin-bottom: 8px; border-radius: 8px }</style>';
    const body = `${style}<p>来自专题「${find(it.designTopicId).name}」。${it.remark}</p>${pictures}`;
    return reply.type('text/html').send(fillInAddresses(barePage(it.name, body), request));
  });
}
