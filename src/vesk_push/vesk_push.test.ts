import { device } from '@/platform/device/device';
import { registerChannelHandler } from '@/platform/native/channel';

import { VeskJpush } from './vesk_jpush';
import { VeskPush } from './vesk_push';

const KEYS = {
  ...{ jpushAppKey: 'j', jpushChannel: 'c', jpushProduction: true, jpushProductionDebug: false },
  ...{ xmAppId: 'xi', xmAppKey: 'xk', oppoKey: 'ok', oppoSecret: 'os', meizuAppId: 'mi', meizuAppKey: 'mk' },
};

let calls: string[];
let answers: Record<string, unknown>;

/** A new `VeskPush` on a phone of the maker with this number. */
async function phone(maker: number, keys: Partial<typeof KEYS> = {}) {
  calls = [];
  answers = { 'vesk_push getPhonePlatform': maker };
  jest.replaceProperty(device, 'osType', 'android');
  for (const name of ['vesk_push', ...['hw', 'xm', 'oppo', 'vivo', 'meizu'].map(it => `vesk_push_${it}`)])
    registerChannelHandler(name, {
      invoke(method, args) {
        calls.push([name, method, ...Object.values(args)].join(' '));
        const answer = answers[`${name} ${method}`];
        if (answer instanceof Error) throw answer;
        return answer ?? null;
      },
    });
  registerChannelHandler('jpush', { invoke: () => null });
  const push = new VeskPush();
  push.init({ ...KEYS, ...keys });
  await jest.advanceTimersByTimeAsync(0);
  return push;
}

async function read(push: VeskPush) {
  const info = push.getPushInfo();
  info.catch(() => {});
  await jest.advanceTimersByTimeAsync(1600);
  return info;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test.each([
  { maker: 0, calls: [] },
  { maker: 1, id: 'getToken', type: 2, calls: ['vesk_push_hw getToken'] },
  {
    maker: 2,
    id: 'getXmRegId',
    type: 3,
    calls: ['vesk_push_xm init xi xk', 'vesk_push_xm init xi xk', 'vesk_push_xm getXmRegId'],
  },
  {
    maker: 3,
    id: 'getOppoRegId',
    type: 4,
    calls: ['vesk_push_oppo initOppo os ok', 'vesk_push_oppo getOppoRegId'],
  },
  { maker: 4, id: 'getVivoRid', type: 5, calls: ['vesk_push_vivo initVivo', 'vesk_push_vivo getVivoRid'] },
  { maker: 5, id: 'getMeizuRegId', type: 6, calls: ['vesk_push_meizu getMeizuRegId'] },
])(
  'reports push service and id for phone maker number $maker',
  async ({ maker, id, type, calls: expected }) => {
    const push = await phone(maker);
    const own = expected.at(-1)?.split(' ')[0];
    answers[`${own} ${id}`] = 'the id';
    expect(await read(push)).toEqual({ pushServerType: type ?? 99, equipmentCode: type ? 'the id' : null });
    expect(calls).toEqual(['vesk_push getPhonePlatform', ...expected]);

    answers[`${own} ${id}`] = '';
    expect(await read(push)).toEqual({ pushServerType: 99, equipmentCode: null });
  },
);

test("a maker's service is not called without the app's keys", async () => {
  const push = await phone(2, { xmAppId: '' });
  calls = [];
  expect(await read(push)).toEqual({ pushServerType: 99, equipmentCode: null });
  expect(calls).toEqual([]);
});

test('`getPushInfo` returns null during another call, and a failure does not block the next call', async () => {
  const push = await phone(1);
  answers['vesk_push_hw getToken'] = new Error('no service');
  const first = read(push);
  expect(await push.getPushInfo()).toBeNull();
  await expect(first).rejects.toThrow('no service');

  answers['vesk_push_hw getToken'] = 'token';
  expect(await read(push)).toEqual({ pushServerType: 2, equipmentCode: 'token' });
});

test("unregisters from JPush at logout even if the maker's service fails", async () => {
  const push = await phone(5);
  const letGo = jest.spyOn(VeskJpush.instance, 'unInitJPush');
  answers['vesk_push_meizu unInit'] = new Error('no service');
  await expect(push.unInitPush()).rejects.toThrow('no service');
  expect(calls.at(-1)).toBe('vesk_push_meizu unInit mi mk');
  expect(letGo).toHaveBeenCalled();
});

test("unregisters from JPush at logout even if the maker's service never answers", async () => {
  const push = await phone(5);
  const letGo = jest.spyOn(VeskJpush.instance, 'unInitJPush');
  answers['vesk_push_meizu unInit'] = new Promise(() => {});
  void push.unInitPush();
  await jest.advanceTimersByTimeAsync(0);
  expect(calls.at(-1)).toBe('vesk_push_meizu unInit mi mk');
  expect(letGo).toHaveBeenCalled();
});
