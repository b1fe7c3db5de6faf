/*
 * Keeps the rooms of houses in one store and answers the requests that list, add, rename and
 * delete them and manage their photos. Requests about an existing room find it through one helper,
 * which also consults `Houses` about the room's house, while listing and adding ask `Houses`
 * directly. The helper returns the stored object itself, so handlers change it in place.
 */
import { takeOutAddresses } from '../../addresses';
import { Houses, listIn, nextId } from '../../books/houses';
import { type Call, fail } from '../../call';
import { photoOf, roomSeed } from '../../seed/houses/rooms';
import type { World } from '../../world';

/**
 * Counted in code points, not in UTF-16 units; see `checkedName`.
 */
const LONGEST_NAME = 10;

/** The rooms of the houses, with their photos. */
export default function rooms({ api, store }: World) {
  const houses = new Houses(store);
  const all = store.open('rooms', roomSeed);

  // The result of `houses.toChange` is ignored, so only a failure in it stops the caller. Ids are
  // compared strictly: the text "7" does not find room 7.
  const toChange = (call: Call, id: unknown) => {
    const room = all.find(it => it.id === id) ?? fail(404, '房间不存在');
    houses.toChange(call, room.estateId);
    return room;
  };

  api.get('estate/queryRoomInfoByEstateId/:estateId', call => {
    const { id } = houses.toSee(call, call.int('estateId'));
    return all.filter(it => it.estateId === id);
  });

  api.post('estate/batchInsertRooms', call =>
    listIn<{ estateId: number; name: unknown }>(call.body, 'estateRooms')
      .map(it => ({ estateId: houses.toChange(call, it.estateId).id, name: checkedName(it.name) }))
      .map(room => {
        // Taken after the previous room of the batch was pushed, so each new id takes the earlier
        // ones into account. The names and houses of the whole batch have passed their checks by
        // now, because the `map` before this one has finished.
        const id = nextId(all);
        all.push({ id, ...room, attachFiles: [] });
        return id;
      }),
  );

  api.put('estate/updateRoom', call => {
    toChange(call, call.int('id')).name = checkedName(call.text('name'));
  });

  api.delete('estate/deleteRoomById', call => {
    // `indexOf` cannot give -1 here, because `toChange` returns an element of `all` or fails.
    all.splice(all.indexOf(toChange(call, call.int('id'))), 1);
  });

  api.post('estate/addRoomInfo', call => {
    const room = toChange(call, call.int('id'));
    const urls = listIn<{ fileUrl: unknown }>(call.body, 'attachFiles').map(({ fileUrl }) =>
      typeof fileUrl === 'string' && fileUrl ? fileUrl : fail(400, '参数错误: fileUrl'),
    );
    // Photo ids are unique across all rooms, not just within one. The id is read once, before the
    // push, so the position is added for each photo: with a first id of 41, three photos get 41,
    // 42 and 43.
    const firstId = nextId(all.flatMap(it => it.attachFiles));
    room.attachFiles.push(
      ...urls.map((url, at) => photoOf(firstId + at, takeOutAddresses(url, call.request))),
    );
    return room;
  });

  api.delete('estate/batchDeleteRoomInfos', call => {
    for (const entry of listIn<{ id: number }>(call.body, 'estateRooms')) {
      const room = toChange(call, entry.id);
      const ids = listIn<{ id: number }>(entry, 'attachFiles').map(it => it.id);
      // Ids that are not among this room's photos have no effect.
      room.attachFiles = room.attachFiles.filter(it => !ids.includes(it.id));
    }
  });
}

/**
 * Spreading the text counts an emoji such as 😀 as one character, where `length` would give 2.
 * Empty names and values other than text are refused.
 */
const checkedName = (name: unknown) =>
  typeof name === 'string' && name && [...name].length <= LONGEST_NAME ? name : fail(400, '房间名称不正确');
