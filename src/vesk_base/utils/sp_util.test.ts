import type { keyValue as KeyValue } from '@/platform/storage/key_value';

import type { SpUtil as Type } from './sp_util';

let SpUtil: typeof Type;
let keyValue: typeof KeyValue;

beforeEach(async () => {
  localStorage.clear();
  jest.resetModules();
  ({ keyValue } = await import('@/platform/storage/key_value'));
  ({ SpUtil } = await import('./sp_util'));
});

test('before `getInstance`, reads return defaults and writes are ignored', async () => {
  expect(SpUtil.putInt('count', 1)).toBeNull();
  expect(SpUtil.putObjectList('list', [{}])).toBeNull();
  expect(SpUtil.clear()).toBeNull();
  expect(SpUtil.getInt('count', { defValue: 3 })).toBe(3);
  expect(SpUtil.getObjectList('list')).toBeNull();
  await SpUtil.getInstance();
  expect(SpUtil.getInt('count')).toBe(0);
});

test('opens the store once for simultaneous calls, and tries again after a failure', async () => {
  const open = jest.spyOn(keyValue, 'openPreferences').mockRejectedValueOnce(new Error('locked'));
  await expect(SpUtil.getInstance()).rejects.toThrow('locked');
  const [first, second] = await Promise.all([SpUtil.getInstance(), SpUtil.getInstance()]);
  expect(first).toBe(second);
  expect(open).toHaveBeenCalledTimes(2);
});

describe('after `getInstance`', () => {
  beforeEach(() => SpUtil.getInstance());

  test('stores each type of value; a missing, broken or differently typed one reads as the default', async () => {
    expect(await SpUtil.putBool('bool', true)).toBe(true);
    await SpUtil.putString('text', '你好\\');
    await SpUtil.putDouble('height', 266.5);
    expect([SpUtil.getBool('bool'), SpUtil.getString('text'), SpUtil.getDouble('height')]).toEqual([
      true,
      '你好\\',
      266.5,
    ]);
    for (const key of Object.keys(localStorage)) localStorage.setItem(key, '{broken');
    expect([SpUtil.getBool('bool'), SpUtil.getString('text'), SpUtil.getDouble('height')]).toEqual([
      false,
      '',
      null,
    ]);
    await SpUtil.putString('count', '7');
    expect(SpUtil.getInt('count', { defValue: 3 })).toBe(3);
  });

  test('applies un-awaited writes in order, so that values written back after a clear stay', () => {
    void SpUtil.putString('loginUserInfo', 'anna');
    void SpUtil.putInt('is_agree_privacy_agreement_version', 3);
    const version = SpUtil.getInt('is_agree_privacy_agreement_version');
    void SpUtil.clear();
    void SpUtil.putInt('is_agree_privacy_agreement_version', version);
    expect(SpUtil.getString('loginUserInfo')).toBe('');
    expect(SpUtil.getInt('is_agree_privacy_agreement_version')).toBe(3);
  });

  test('stores lists of records in order, and distinguishes an empty list from a missing one', async () => {
    const record = { toJson: () => ({ id: 2 }) };
    await SpUtil.putObjectList('files', [{ id: 1 }, record]);
    expect(SpUtil.getObjList('files', it => it.id)).toEqual([1, 2]);
    await SpUtil.putObjectList('files', []);
    expect(SpUtil.getObjectList('files')).toEqual([]);
    await SpUtil.remove('files');
    expect(SpUtil.getObjectList('files')).toBeNull();
    expect(SpUtil.getObjList('files', it => it.id)).toEqual([]);
  });

  test('a list with an unreadable entry reads as missing', async () => {
    const log = jest.spyOn(console, 'log').mockImplementation();
    await SpUtil.putObjectList('files', [{ id: 1 }, []]);
    expect(SpUtil.getObjectList('files')).toBeNull();
    const refuse = () => {
      throw new TypeError('id');
    };
    await SpUtil.putObjectList('files', [{ id: 1 }]);
    expect(SpUtil.getObjList('files', refuse)).toEqual([]);
    expect(log).toHaveBeenCalledTimes(2);
  });

  test('a failed write resolves with false', async () => {
    jest.spyOn(console, 'log').mockImplementation();
    const full = jest.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new Error('full');
    });
    expect(await SpUtil.putInt('count', 1)).toBe(false);
    full.mockRestore();
  });
});
