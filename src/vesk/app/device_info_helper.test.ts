import { md5 } from 'js-md5';

import { device } from '@/platform/device/device';
import { registerChannelHandler } from '@/platform/native/channel';
import { secureStore } from '@/platform/storage/secure_store';

import { DeviceInfoHelper } from './device_info_helper';

const on = (osType: 'android' | 'ios', id: string | null) => {
  jest.replaceProperty(device, 'osType', osType);
  jest.spyOn(device, 'readId').mockResolvedValue(id);
  return new DeviceInfoHelper();
};
afterEach(() => jest.restoreAllMocks());

test.each([
  { imei: '8612', id: 'a1', known: '8612' },
  { imei: '', id: 'a1', known: 'a1' },
  { imei: null, id: null, known: '-1' },
])('an Android phone with IMEI $imei and id $id is identified by $known', async ({ imei, id, known }) => {
  registerChannelHandler('unique_code', { invoke: () => imei });
  const helper = on('android', id);
  await helper.getAndroidImei();
  await helper.getAndroidId();
  expect(helper.getEquipmentId()).toBe(md5(known));
});

test('an iPhone keeps its id after a reinstallation', async () => {
  const first = on('ios', 'AB-12-CD');
  expect(first.getEquipmentId()).toBe('-1');
  await first.getIOSDeviceID();
  expect(first.getEquipmentId()).toBe('AB12CD');
  expect(await secureStore.read(md5('com.terravo.veskuser'))).toBe('AB12CD');

  const second = on('ios', 'EF-34');
  await second.getIOSDeviceID();
  expect(second.getEquipmentId()).toBe('AB12CD');
});
