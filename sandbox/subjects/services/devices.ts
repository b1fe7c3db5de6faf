import { owned, ServiceBook } from '../../books/service_book';
import { fail } from '../../call';
import { DAY, dayText, HOUR, startOfDay } from '../../china_time';
import { now } from '../../clock';
import { type Device, NEW_CAMERAS } from '../../seed/services/devices';
import { photoOf } from '../../seed/services/project_reports';
import type { World } from '../../world';

/** For each of the last seven days, today first: how many photos a camera takes, and what they show, latest first. */
const ALBUM: [count: number, ...pictures: string[]][] = [
  [48, 'paint', 'wood'],
  [50, 'wood', 'tiles'],
  [42, 'tiles', 'sealing'],
  [21, 'sealing', 'pipes'],
  [12, 'pipes', 'walls'],
  [8, 'walls', 'bare'],
  [3, 'bare'],
];
/** The hours of the day in which cameras take photos. */
const WORK = { from: 7 * HOUR, length: 12 * HOUR };
/** The number of photos that the album's overview shows for each day. */
const PREVIEW = 9;

/** The customers' own cameras. */
export default function devices({ api, store }: World) {
  const book = new ServiceBook(store);
  const unused = () => NEW_CAMERAS.filter(serialNo => !book.devices.some(it => it.serialNo === serialNo));

  api.get('equipmentServeRecord/list', ({ user }) =>
    book.devices.filter(it => it.customerId === user.id).map(it => book.showDevice(it)),
  );
  api.put('equipmentServeRecord/:id/renameDevice', call => {
    const device = owned(call, book.device(call));
    const name = call.text('name');
    if (!name || name.length > 40) fail(400, '名称限1-40个字符');
    if (book.devices.some(it => it !== device && it.estateId === device.estateId && it.name === name))
      fail(400, '该名称已被其他设备使用');
    device.name = name;
  });
  api.post('equipmentServeRecord/:id/sendAudio', call => {
    const device = book.device(call);
    const audioUrl = call.text('audioUrl');
    if (!/^\{storage\}user\/\w+\.mp3$/.test(audioUrl)) fail(400, '语音文件无效');
    if (!book.cameraOf(device)?.isOnline) fail(400, '设备不在线');
    device.voices.push({ audioUrl, time: now() });
  });

  api.get('equipmentServeRecord/:id/recentPhotos', call =>
    albumOf(book.device(call)).map(({ dateFormat, photos }) => ({
      dateFormat,
      num: photos.length,
      photos: photos.slice(0, PREVIEW),
    })),
  );
  api.get('equipmentServeRecord/:id/photos', call => {
    const day = albumOf(book.device(call)).find(it => it.dateFormat === call.text('startDate'));
    return call.paged(day?.photos ?? []);
  });

  // The endpoints for the web page that binds a camera.

  api.get('equipmentServeRecord/:id/binding', call => {
    const { name, estateName, status } = book.showDevice(owned(call, book.device(call)));
    return { name, estateName, isBound: status === 15, nearby: unused() };
  });
  api.post('equipmentServeRecord/:id/binding', call => {
    const device = owned(call, book.device(call));
    const serialNo = call.text('serialNo');
    if (device.status === 15) fail(400, '该服务已绑定摄像头');
    if (!unused().includes(serialNo)) fail(404, '未找到该设备，请核对序列号');
    Object.assign(device, { status: 15, serialNo });
  });
}

/** The days of a camera's album, newest first. A camera that is new or no longer bound has none. */
function albumOf({ id, status, serialNo }: Device) {
  if (status !== 15 || NEW_CAMERAS.includes(serialNo!)) return [];
  return ALBUM.map(([count, ...pictures], age) => {
    const start = startOfDay(now()) - age * DAY;
    const photos = Array.from({ length: count }, (_, index) => ({
      imageId: id * 1000 + age * 100 + index,
      createdTime: start + WORK.from + Math.floor((index * WORK.length) / count),
      imageUrl: photoOf(`sites/${index < count / 6 ? pictures.at(-1) : pictures[0]}`),
    }));
    return { dateFormat: dayText(start), photos: photos.filter(it => it.createdTime <= now()).reverse() };
  }).filter(it => it.photos.length);
}
