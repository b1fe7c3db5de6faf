/*
 * Checks how the feed's model loads pages, moves on to the next type and stops, against a fake
 * list API. The fake cuts its answers from `kinds` and logs each request in `asked` as
 * "type/page", so the tests can compare the exact order of requests. A test must fill `kinds`
 * before it calls `open`, which builds the opening page directly and therefore leaves no entry in
 * the log.
 */
import type { HttpData } from '@/wexa_http/http_data';

import { LiveListItemApi } from '../../../api/public_room_apis';
import { RollLiveOnePageResEntity } from '../../../entity/live/roll_live_entity';
import { RollLiveViewModel } from './roll_live_view_model';

const ROWS = 3;
/** The number of items of each type. */
let kinds: Record<number, number>;
/**
 * While true, the fake answers with `success: false` and no result; it does not throw.
 */
let isDown: boolean;
let asked: string[];

/**
 * With 8 items of type 3 the ids are 300 to 307. Page 3 is the slice from 6 to 9, so it holds 306
 * and 307, and `totalPage` is 3.
 */
function pageOf(type: number, page: number) {
  const total = kinds[type] ?? 0;
  const ids = Array.from({ length: total }, (_, index) => 100 * type + index).slice(
    ROWS * (page - 1),
    ROWS * page,
  );
  // `onLineCount` marks the request that produced a copy: 0 for the opening page, 1 for the first
  // request. This tells copies with the same id apart.
  const list = ids.map(liveId => ({ mediaType: 1, roomLiveMediaVO: { liveId, onLineCount: asked.length } }));
  return RollLiveOnePageResEntity.fromJson({ page, rows: ROWS, totalPage: Math.ceil(total / ROWS), list });
}

jest.spyOn(LiveListItemApi.prototype, 'start').mockImplementation(async params => {
  const { type, page } = params!;
  // Logged before the answer is built, so failed requests count as well.
  asked.push(`${type}/${page}`);
  return {
    success: !isDown,
    result: isDown ? null : pageOf(type, page),
  } as HttpData<RollLiveOnePageResEntity>;
});

async function open(currentType: number, index = 0) {
  const onePageData = pageOf(currentType, 1);
  const model = new RollLiveViewModel({
    index,
    onePageData,
    currentType,
    typeList: [3, 5],
    fromRouteName: '',
  });
  // Waits for the loads that opening triggers, so `asked` already contains them.
  await model.initData();
  return model;
}
const toEnd = (model: RollLiveViewModel) => model.reach(model.items.length - 1);

beforeEach(() => {
  [kinds, isDown, asked] = [{}, false, []];
});

// `reach(2)` comes while 3/2 is still loading and is dropped. Loading 3/3, the last page,
// prefetches 5/1 at once. Type 0 follows the end of `typeList`, and after it the list starts again
// with type 3.
test('loads the next page once when the user reaches the last item but one, and the next type after the last page', async () => {
  kinds = { 3: 8, 5: 2, 0: 1 };
  const model = await open(3);
  expect(asked).toEqual([]);
  await Promise.all([model.reach(1), model.reach(2)]);
  expect(asked).toEqual(['3/2']);
  await model.reach(4);
  await toEnd(model);
  await toEnd(model);
  expect(asked).toEqual(['3/2', '3/3', '5/1', '0/1', '3/1']);
  expect(model.findLiveItem(8)).toMatchObject({ currentType: 5, onePageData: { page: 1 } });
});

test('loads more at once when the feed opens on its last item', async () => {
  kinds = { 3: 9 };
  await open(3, 2);
  expect(asked).toEqual(['3/2']);
});

// One request comes from `initData`, one from the two simultaneous calls, and one after recovery.
// The failures leave the page at 0, so the model does not skip type 5.
test('retries the first page of the next type after a failure', async () => {
  kinds = { 3: 2, 5: 2 };
  isDown = true;
  const model = await open(3);
  await Promise.all([toEnd(model), toEnd(model)]);
  isDown = false;
  await toEnd(model);
  expect([asked, model.items.length]).toEqual([['5/1', '5/1', '5/1'], 4]);
});

test('restarts a list of mixed types after its end, with the newest data of each item', async () => {
  kinds = { [-1]: 2 };
  const model = await open(-1);
  expect([asked, model.items.length]).toEqual([['-1/1'], 4]);
  expect(model.findLiveItem(0)!.item.roomLiveMediaVO!.onLineCount).toBe(1);
});

// The columns are the type, its item count for the opening page, its count for later requests, and
// the expected log. In the last row three empty answers exceed the two entries of `typeList`,
// which stops the loading.
test.each([
  ['a list that mixes the types and has one item', -1, 1, 1, []],
  ['a list that mixes the types and has become empty', -1, 2, 0, ['-1/1']],
  ['types that have all become empty', 3, 2, 0, ['5/1', '0/1', '3/1']],
])('does not load endlessly from %s', async (_, type, before, after, expected) => {
  kinds = { [type]: before };
  const onePageData = pageOf(type, 1);
  kinds = { [type]: after };
  const model = new RollLiveViewModel({
    index: 0,
    onePageData,
    currentType: type,
    typeList: [3, 5],
    fromRouteName: '',
  });
  await model.initData();
  await toEnd(model);
  await toEnd(model);
  expect(asked).toEqual(expected);
});
