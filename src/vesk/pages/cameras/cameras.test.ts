import { permissions } from '@/platform/device/permissions';
import { files } from '@/platform/storage/files';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { withSandbox } from '../../../../sandbox/testing';
import { Global } from '../../config/global';
import { CommonConfigEntity } from '../../entity/app/common_config_entity';
import { DeviceResEntity } from '../../entity/cameras/device_res_entity';
import { LoginEntity } from '../../entity/login/login_entity';
import { PhotoAlbum7DaysVm, PhotoAlbumMoreVM } from './album/album_view_models';
import { dayLabel } from './album/day_label';
import { deviceDetailArgOf } from './device_detail_arg';
import { DecorationLiveViewModel } from './live/decoration_live_view_model';
import { pushDeviceDetail } from './push_device_detail';
import { DecorationLiveEditDeviceNameViewModel } from './rename/decoration_live_edit_device_name_view_model';

const sandbox = withSandbox();
const track = jest.spyOn(VeskEventTracker, 'trackCustomEvent').mockImplementation();
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const enter = jest.spyOn(VeskWebView, 'enter').mockResolvedValue(null);
const push = jest.spyOn(NavigatorUtils, 'push').mockResolvedValue(null);
jest.spyOn(ToastUtil, 'showPositiveToast').mockImplementation();

const camera = (fields = {}) =>
  DeviceResEntity.fromJson({ id: 601, name: '客厅', equipmentId: 9, ...fields });

beforeAll(() => SpUtil.getInstance());
beforeEach(async () => {
  jest.clearAllMocks();
  await sandbox.signIn('anna');
});
afterEach(() => jest.useRealTimers());

test.each([
  [15, 1, '在线', true],
  [15, 0, '离线', true],
  [15, null, '', true],
  [16, 1, '已解绑', true],
  [0, 1, '待绑定', false],
  [3, 1, '', false],
])(
  'a camera with status %s and equipment status %s shows "%s"',
  async (status, equipmentStatus, title, opens) => {
    const device = camera({ status, equipmentStatus });
    expect(device.statusTitle).toBe(title);
    expect(await pushDeviceDetail(device, 0)).toBe(opens ? null : false);
    expect(push).toHaveBeenCalledTimes(Number(opens));
  },
);

test.each([
  ['{own}/bind', '{own}/bind?orderId=601&token=a%2Bb%26c'],
  ['{own}@evil.example/bind', '{own}@evil.example/bind?orderId=601'],
  ['http://127.0.0.1:1/bind', 'http://127.0.0.1:1/bind?orderId=601'],
  // The platform's own host, but with another protocol.
  ['{other}/bind', '{other}/bind?orderId=601'],
  ['', undefined],
])(
  'the web page "%s" for binding a camera gets the session token only on an origin of the platform',
  async (configured, opened) => {
    const own = (address?: string) =>
      address?.replace('{own}', sandbox.url).replace('{other}', sandbox.url.replace('http:', 'https:'));
    Global.saveUserAccount(LoginEntity.fromJson({ id: 1001, accessToken: 'a+b&c' }));
    Global.saveCommonConfig(CommonConfigEntity.fromJson({ appBindDeviceUrl: own(configured) }));
    await pushDeviceDetail(camera({ status: 0 }), 0);
    expect(enter.mock.calls[0]?.[0].url).toBe(own(opened));
    expect(toast.mock.calls.flat()).toEqual(opened ? [] : ['绑定摄像头页面错误，请联系监理']);
  },
);

describe('the page of a camera', () => {
  const visit = () => new DecorationLiveViewModel(deviceDetailArgOf(camera(), 0));

  test('reports the viewing time to analytics from the first picture on, and tells the user of a refused permission', async () => {
    jest.useFakeTimers();
    jest.spyOn(permissions, 'request').mockResolvedValueOnce(false);
    const model = visit();
    model.connect();
    for (const playing of [false, true, true, false]) {
      model.updatePlayState(playing);
      await jest.advanceTimersByTimeAsync(2000);
    }
    model.dispose();
    await jest.advanceTimersByTimeAsync(9000);

    const ids = { homeId_var: 'null', CameraId_var: '9' };
    const viewed = ['CameraVideoTime', { ...ids, duration_var: '3' }];
    expect(track.mock.calls).toEqual([
      ['connectCamera', ids],
      ['startCameraVideo', { ...ids, playStatus_var: '加载成功' }],
      viewed,
      viewed,
      ['disconnectCamera', ids],
    ]);
    expect(toast).toHaveBeenCalledWith('需要打开存储和录音的权限');
  });

  test('shows an error for a recording that cannot be read, and sends no request', async () => {
    jest.spyOn(files, 'read').mockRejectedValueOnce(new Error('gone'));
    await visit().sendAudio('gone.wav', 2);
    expect(refusal.mock.calls).toEqual([['语音发送失败']]);
    expect(await sandbox.requests('/app/')).toEqual([]);
  });
});

test('refuses an invalid or taken camera name; saves a valid one once and tells the list, even after closing', async () => {
  const onNameChanged = jest.fn();
  const arg = deviceDetailArgOf(camera(), 3, onNameChanged);
  const model = new DecorationLiveEditDeviceNameViewModel(arg);
  for (const name of ['', '客厅 1', '客厅!', '厨房']) {
    model.setName(name);
    expect(await model.editDeviceName()).toBeNull();
  }
  expect(refusal.mock.calls.flat()).toEqual([
    ...Array(3).fill('格式错误!(限中文,英文,数字)'),
    '该名称已被其他设备使用',
  ]);
  expect(arg.equipmentName).toBe('客厅');

  model.setName('客厅-1');
  const saves = [model.editDeviceName(), model.editDeviceName()];
  model.dispose();
  expect(await Promise.all(saves)).toEqual(['客厅-1', null]);
  expect(await sandbox.requests('renameDevice')).toHaveLength(2);
  expect([arg.equipmentName, onNameChanged.mock.calls]).toEqual(['客厅-1', [['客厅-1', 3]]]);
});

test('an album retries a failed page of photos, keeps its photos when a refresh fails, and stops at the last page', async () => {
  const week = new PhotoAlbum7DaysVm('601');
  await week.initData();
  // Today may have no photos yet, so the test picks a day by its number of photos.
  const day = new PhotoAlbumMoreVM('601', week.list.find(it => it.num === 42)!.dateFormat!);
  await day.initData();

  await sandbox.spoil({ path: '/app/equipmentServeRecord/601/photos', status: 503, times: 2 });
  await day.loadMore();
  expect(day.refreshController.loadStatus).toBe('failed');
  await day.refresh();
  await day.loadMore();
  expect(new Set(day.list.map(it => it.imageId)).size).toBe(42);
  expect(day.refreshController.loadStatus).toBe('noMore');
});

test("shows a photo only once although a newer photo has moved it to the list's next page", async () => {
  const page = (first: number) => Array.from({ length: 21 }, (_, at) => ({ imageUrl: `${first - at}.jpg` }));
  const answer = (list: object[]) =>
    sandbox.spoil({
      path: '/app/equipmentServeRecord/601/photos',
      status: 200,
      body: JSON.stringify({ code: 1, data: { list, totalPage: 2 } }),
    });
  const day = new PhotoAlbumMoreVM('601', '2026-05-05');
  await answer(page(42));
  await day.initData();
  await answer(page(22));
  await day.loadMore();
  expect(day.list.map(it => it.imageUrl)).toEqual(
    [...page(42), ...page(21).slice(0, 20)].map(it => it.imageUrl),
  );
});

test.each([
  ['', '未知'],
  ['2023-05-05', '今天'],
  ['2023-05-04 08:00', '昨天'],
  ['2023-05-03', '前天'],
  ['2023-05-02', '2023-05-02 星期二'],
  ['上周', '上周'],
])('labels the day "%s" as "%s" just after midnight', (text, label) => {
  expect(dayLabel(text, new Date(2023, 4, 5, 0, 30).getTime())).toBe(label);
});
