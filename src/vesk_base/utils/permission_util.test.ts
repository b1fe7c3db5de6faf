import { device } from '@/platform/device/device';
import { permissions } from '@/platform/device/permissions';

import { PermissionGroup, PermissionUtil } from './permission_util';
import { ToastUtil } from './toast_util';

const { camera, microphone, photos, storage } = PermissionGroup;

let asked: PermissionGroup[];
let tips: unknown[];

function on(osType: 'android' | 'ios' | null, granted: PermissionGroup[]) {
  asked = [];
  tips = [];
  jest.replaceProperty(device, 'osType', osType);
  jest.spyOn(ToastUtil, 'show').mockImplementation(text => void tips.push(text));
  jest.spyOn(permissions, 'isGranted').mockImplementation(async it => granted.includes(it));
  jest.spyOn(permissions, 'request').mockImplementation(async it => {
    asked.push(it);
    return granted.includes(it);
  });
}
afterEach(() => jest.restoreAllMocks());

test.each([
  { on: 'android', of: [storage, photos], granted: [storage], asks: [storage], tips: [] },
  { on: 'ios', of: [storage, photos], granted: [photos], asks: [photos], tips: [] },
  { on: null, of: [storage, photos], granted: [], asks: [], tips: [] },
  { on: 'android', of: [camera, microphone], granted: [microphone], tips: ['请到设置中开启摄像头权限'] },
  { on: 'ios', of: [camera, microphone], granted: [camera], tips: ['请到设置中开启麦克风权限'] },
  { on: null, of: [camera, microphone], granted: [], tips: ['请到设置中开启摄像头权限'] },
  { on: 'ios', of: [], granted: [], tips: [] },
] as const)(
  'on $on, requesting $of with $granted granted shows the toasts $tips',
  async ({ of, granted, tips: told, ...it }) => {
    on(it.on, [...granted]);
    expect(await PermissionUtil.requestGroup(of)).toBe(told.length === 0);
    expect(asked).toEqual('asks' in it ? it.asks : of);
    expect(tips).toEqual(told);
  },
);

test('`check` requests no permission, and shows a toast only with `showTips`', async () => {
  on('android', [microphone]);
  expect(await PermissionUtil.checkGroup([microphone, camera], false)).toBe(false);
  expect([asked, tips]).toEqual([[], []]);
  expect(await PermissionUtil.check(camera, true)).toBe(false);
  expect([asked, tips]).toEqual([[], ['请到设置中开启摄像头权限']]);
  expect(await PermissionUtil.check(microphone, true)).toBe(true);
});
