import { waitFor } from '@testing-library/dom';

import { CustomMessageFileEntity } from '@/vesk_base/entity/custom_message_file_entity';
import { VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { HttpData } from '@/wexa_http/http_data';

import { gatewayTimeout, loseReply, withSandbox } from '../../../../../sandbox/testing';
import { AddRoomInfoApi, BatchInsertRoomApi, DeleteRoomApi } from '../../../api/houses/room_apis';
import type { DigitalHomeRoomEntity } from '../../../entity/houses/room_entity';
import { ExpansionOrPackUpStatus } from '../dashboard/fold_status';
import { AddRoomVM } from './add_room_vm';
import { DeletePhotoVM } from './delete_photo_vm';
import { DigitalHomeTabFinishVM } from './digital_home_tab_finish_vm';
import { DigitalImageUploadUtil } from './digital_image_upload_util';

jest.mock('@/vesk_base/widgets/dialogs/ask_to_confirm');
jest.mock('@/platform/media/media_picker', () => ({ pickMedia: async () => ['a.jpg', 'b.jpg', 'c.jpg'] }));

const sandbox = withSandbox();
const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
jest.spyOn(ToastUtil, 'showPositiveToast').mockImplementation();

async function open(user = 'anna') {
  await sandbox.signIn(user);
  const model = new DigitalHomeTabFinishVM(701);
  await model.loadRooms();
  return model;
}
const unfolded = (model: DigitalHomeTabFinishVM) =>
  model.roomList
    .filter((_, at) => model.roomStatuses[at] === ExpansionOrPackUpStatus.packUp)
    .map(it => it.name);

test('new photos unfold their room, a reload folds none, and deleting a room folds all', async () => {
  const model = await open();
  model.toggleFold(0);
  await model.addRoomPhotoInfoRequest(model.roomList[1]!.withPhotos(['http://photos/new.jpg']));
  await model.loadRooms();
  expect(model.roomList.map(it => it.photos.length)).toEqual([15, 10, 10, 0]);
  expect(unfolded(model)).toEqual(['客厅', '主卧']);

  model.toggleFold(1);
  await sandbox.spoil({ path: '/app/estate/queryRoomInfoByEstateId/*', status: 500, times: 1 });
  await model.loadRooms();
  expect(unfolded(model)).toEqual(['客厅']);
  await model.loadRooms();
  expect(unfolded(model)).toEqual(['客厅']);

  await model.deleteRoomRequest(model.roomList[3]!);
  await model.loadRooms();
  expect(unfolded(model)).toEqual([]);
});

test('shows the failure when the reply to a deletion gets lost, and removes the room', async () => {
  const model = await open();
  await model.start();
  loseReply(DeleteRoomApi, Object.assign(new HttpData({}), { message: '网络异常' }));
  await model.deleteRoomRequest(model.roomList[3]!);
  expect(toast).toHaveBeenLastCalledWith('网络异常');
  await waitFor(() => expect(model.roomList).toHaveLength(3));
  model.dispose();
});

test('offers to retry failed uploads, and adds each photo as soon as it is uploaded', async () => {
  const { roomList } = await open();
  jest.spyOn(PermissionUtil, 'requestGroup').mockResolvedValue(true);
  jest.mocked(askToConfirm).mockResolvedValueOnce(true).mockResolvedValueOnce(false);
  const stored = [['b.jpg'], ['a.jpg']];
  jest.spyOn(VeskUploaderUtil, 'uploadFiles').mockImplementation(async paths => {
    const now = stored.shift()!;
    return paths.map(it =>
      Object.assign(new CustomMessageFileEntity(), { fileUrl: now.includes(it) ? it : null }),
    );
  });
  const added: (string | null)[][] = [];
  const add = async ({ photos }: DigitalHomeRoomEntity) => added.push(photos.map(it => it.fileUrl));
  await DigitalImageUploadUtil.sendImImgOfSelectImg(roomList[1]!, { onWait: () => {}, add });
  expect(added).toEqual([['b.jpg'], ['a.jpg']]);
  expect(askToConfirm).toHaveBeenLastCalledWith({
    title: '1张照片上传失败',
    determine: '重试',
    mustAnswer: true,
    outlastsPages: true,
  });
});

test('retrying to add photos does not duplicate them', async () => {
  const model = await open();
  const photos = model.roomList[1]!.withPhotos(['http://photos/new.jpg']);
  const count = async () => {
    await model.loadRooms();
    return model.roomList[1]!.photos.length;
  };
  // A gateway error, and the platform's own reply that it is busy.
  for (const fault of [{ status: 503 }, { status: 200, body: '{"code":500,"message":"系统繁忙"}' }]) {
    await sandbox.spoil({ path: '/app/estate/addRoomInfo', times: 1, ...fault });
    expect(await model.addRoomPhotoInfoRequest(photos)).toBe(false);
  }
  expect(await count()).toBe(9);
  loseReply(AddRoomInfoApi);
  expect(await model.addRoomPhotoInfoRequest(photos, { isAgain: true })).toBe(false);
  expect(await model.addRoomPhotoInfoRequest(photos, { isAgain: true })).toBe(true);
  expect(await count()).toBe(10);
});

test('a house that is opened again still shows which rooms have running uploads', async () => {
  const left = await open();
  const [room, other] = left.roomList;
  const ends = [room!, room!, other!].map(it => left.showUpload(it));
  left.dispose();
  const model = await open();
  await model.start();
  ends[2]!();
  ends[0]!();
  expect(model.roomList.map(it => model.isUploading(it))).toEqual([true, false, false, false]);
  const { refreshCount } = model;
  ends[1]!();
  expect(model.isUploading(room!)).toBe(false);
  expect(model.refreshCount).toBeGreaterThan(refreshCount);
  model.dispose();
});

test('a room keeps its name if the server refuses the new one', async () => {
  const model = await open('ben');
  await model.updateRenameRoomRequest(model.roomList[0]!, '我的');
  expect(toast).toHaveBeenLastCalledWith('仅有业主能操作');
  expect(model.roomList[0]!.name).toBe('客厅');
});

test.each([
  ['  ', false, '房间名称不正确'],
  ['主卧', true, '房间名称已经存在'],
  ['主卧 ', false, '房间名称输入不正确(限中文,英文,数字)'],
  ['茶室-1', false, '房间名称输入不正确(限中文,英文,数字)'],
])('refuses the custom room name "%s"', (text, closes, answer) => {
  const model = new AddRoomVM(701);
  expect(model.addCustomName(text)).toBe(closes);
  expect(toast).toHaveBeenLastCalledWith(answer);
  expect(model.selection).toEqual([]);
});

test.each([
  ['on the same page', (model: AddRoomVM) => model],
  ['on a new page, whose list lacks them,', () => new AddRoomVM(701, [])],
])('a retry %s does not duplicate the rooms of a request whose reply got lost', async (_, retry) => {
  const rooms = await open();
  const first = new AddRoomVM(701);
  first.select(['主卧', '书房']);
  loseReply(BatchInsertRoomApi, gatewayTimeout());
  expect(await first.postBatchInroom()).toBe(false);
  const model = retry(first);
  model.select(['主卧', '书房', '玄关']);
  expect(await model.postBatchInroom()).toBe(true);
  await rooms.loadRooms();
  expect(rooms.roomList.slice(4).map(it => it.name)).toEqual(['主卧', '书房', '玄关']);
});

test('retries to add a room that shares its name with an older room', async () => {
  const rooms = await open();
  const names = rooms.roomList.map(it => it.name);
  const model = new AddRoomVM(701, names);
  model.select(['阳台']);
  await sandbox.spoil({ path: '/app/estate/batchInsertRooms', status: 503, times: 1 });
  expect(await model.postBatchInroom()).toBe(false);
  expect(await model.postBatchInroom()).toBe(true);
  await rooms.loadRooms();
  expect(rooms.roomList.map(it => it.name)).toEqual([...names, '阳台']);
});

test('deletes all photos except the one that was deselected', async () => {
  const rooms = await open();
  const model = new DeletePhotoVM(rooms.roomList[1]!);
  const kept = model.room.photos[4]!;
  model.toggleAll();
  expect(model.isAllSelected).toBe(true);
  model.toggle(kept);
  expect(model.isAllSelected).toBe(false);
  expect(await model.deletePhotosInroom()).toBe(true);
  await rooms.loadRooms();
  expect(rooms.roomList[1]!.photos).toEqual([kept]);
});
