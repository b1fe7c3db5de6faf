/*
 * Answers the app while a customer looks for workers. The types of workers come straight from the
 * seed data; a posted form is checked and becomes an intention sheet in the store; the matching
 * workers are then read page by page for that sheet. So the sheet has to exist before matches can
 * be requested. Contacts are only read here, to mark the workers already contacted for the same
 * sheet.
 */
import { randomUUID } from 'node:crypto';

import type {
  CreateIntentionEntity,
  MatchedWorkerOrderEntity,
} from '@/vesk/entity/assistant/intention_entities';
import type {
  WorkerConstructionItem,
  WorkerJobInfo,
  WorkerTypeEntity,
} from '@/vesk/entity/assistant/worker_type_entities';
import type { Json } from '@/vesk_base/entity/record';

import { Houses, nextId } from '../../books/houses';
import { IntentionSheets } from '../../books/intention_sheets';
import { People } from '../../books/people';
import { workerContacts } from '../../books/worker_contacts';
import { type Call, fail } from '../../call';
import { workers, workerTypes } from '../../seed/workers';
import type { World } from '../../world';

const PAGE = 3;

/** The construction assistant: the types of workers, the customers' intention sheets, and the workers who match. */
export default function assistant(world: World) {
  const { api, store } = world;
  const sheets = new IntentionSheets(store);
  const houses = new Houses(store);
  const people = new People(world);
  const contacts = workerContacts(store);

  api.get('worker-type', (): Json<WorkerTypeEntity>[] =>
    workerTypes.map(({ workerType, workerTypeName, icon, items }) => ({
      workerType,
      workerTypeName,
      icon,
      items: items.map(({ id, name }) => ({ id, name })),
    })),
  );

  api.get('workerManager/getAppSelectWorkerResource', (): Json<WorkerJobInfo>[] =>
    workerTypes.map(({ workerType, workerTypeName, icon, photo, items }) => ({
      workerType,
      workerTypeName,
      presentation: items.map(it => it.name).join('、'),
      workerTypeDetail: `${workerTypeName}明码标价，验收合格再结工钱。`,
      workerTypeImg: icon,
      workerTypeBackGroundImg: photo,
    })),
  );

  api.get('construct-item/list-item', (): Json<WorkerConstructionItem>[] =>
    workerTypes.flatMap(({ workerType, workerTypeName, icon, items }) =>
      items.map(({ id, name }) => ({ id, name, workerType, workerTypeName, icon })),
    ),
  );

  api.post('intention-sheets', (call): Json<CreateIntentionEntity> => {
    const { area, housingEstate, address } = houses.toChange(call, call.int('houseId'));
    const { workerType, items } =
      workerTypes.find(it => it.workerType === call.int('workerType')) ?? fail(404, '工种不存在');
    // Looks each id up among the items of the chosen type, so an item of another type is refused.
    // Ids are compared without conversion and must have the same JSON type as in the seed data. An
    // id sent twice is stored twice.
    const itemIds = listOf(call, 'constructionContent').map(
      id => items.find(it => it.id === id)?.id ?? fail(400, '施工项与工种不符'),
    );
    if (!itemIds.length) fail(400, '请选择施工项');
    // Images must begin with the placeholder `{storage}`, which is replaced when a page is served,
    // so a stored sheet is not tied to one host. An empty list passes.
    const images = listOf(call, 'remarkImages').map(String);
    if (!images.every(it => it.startsWith('{storage}'))) fail(400, '参数错误: remarkImages');

    // All checks are done by now, so a refused request leaves no sheet behind.
    const [id, key] = [nextId(sheets.all), randomUUID()];
    // Missing parts of the place are dropped: area "A-B", no estate and address "5" give "A B 5".
    // A `startTime` of null means that the customer has not fixed a time.
    sheets.all.push({
      id,
      key,
      userId: call.user.id,
      place: [area?.replaceAll('-', ' '), housingEstate, address].filter(Boolean).join(' '),
      workerType,
      itemIds,
      startTime: call.int('projectStartTime', null),
      remarks: call.text('remarks', ''),
      images,
    });
    return { id, workerType, detailUrl: `{platform}static/intention-sheet/index.html?key=${key}` };
  });

  api.get('intention-sheets/matched-workers', (call): Json<MatchedWorkerOrderEntity> => {
    const sheet = sheets.of(call);
    const after = call.int('prePageLastRecordId');
    // `after` is the last id that the app already has, so this needs `workers` in ascending order
    // of id. If 4, 7, 9 and 12 match, 0 gives 4, 7, 9 and `hasNext`; 9 then gives 12 and no more.
    const rest = workers.filter(it => it.workerType === sheet.workerType && it.id > after);
    return {
      hasNext: rest.length > PAGE,
      workers: rest.slice(0, PAGE).map(worker => ({
        ...worker,
        evaluate: people.ratingOf(worker.id),
        communicated: contacts.some(it => it.intentionSheetId === sheet.id && it.workerId === worker.id),
      })),
    };
  });
}

/**
 * Returns an empty list for a missing or null field, and fails for anything else that is not an
 * array. The elements are unchecked, so callers have to compare or convert them.
 */
function listOf(call: Call, name: string): unknown[] {
  const list = call.body[name] ?? [];
  return Array.isArray(list) ? list : fail(400, `参数错误: ${name}`);
}
