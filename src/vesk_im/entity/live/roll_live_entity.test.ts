/*
 * Checks how items of the live feed are read, written and compared, using two builders that fill
 * in only the fields a case needs.
 */
import { MediaType, RollLiveItem, RollLiveOnePageResEntity } from './roll_live_entity';

/**
 * `id` stays 1 unless given, so `live(7)` and `live(8)` differ in `liveId` alone.
 */
const live = (liveId?: number, id = 1) =>
  RollLiveItem.fromJson({ mediaType: MediaType.live, roomLiveMediaVO: { liveId, id } });
const replay = (id: number) =>
  RollLiveItem.fromJson({ mediaType: MediaType.replay, roomVideoMediaVO: { id, startTime: 5 } });

test('a feed item is written without the records that it lacks, and refused if a field has a wrong type', () => {
  expect(RollLiveOnePageResEntity.fromJson({ page: 1 }).list).toBeNull();
  expect(RollLiveOnePageResEntity.fromJson({ list: [] }).toJson()).toMatchObject({ page: null, list: [] });
  expect(Object.keys(replay(2).toJson())).toEqual(['mediaType', 'roomVideoMediaVO']);
  // `startTime` is text in a live but an integer in a recording, so the 5 that `replay` passes is
  // refused here.
  expect(() => RollLiveItem.fromJson({ roomLiveMediaVO: { startTime: 5 } })).toThrow('startTime');
});

// A missing `liveId` never matches, not even another missing one. `mediaType` is compared first,
// so equal ids across types do not count.
test.each([
  ['lives with the same `liveId` are the same item', live(7, 1), live(7, 2), true],
  ['lives with the same `id`, but another `liveId`, are different items', live(7), live(8), false],
  ['lives without a `liveId` are different items', live(), live(), false],
  ['recordings with the same `id` are the same item', replay(2), replay(2), true],
  ['a live and a recording with the same id are different items', live(2, 2), replay(2), false],
])('%s', (_, one, other, same) => expect(one.isSameAs(other)).toBe(same));
