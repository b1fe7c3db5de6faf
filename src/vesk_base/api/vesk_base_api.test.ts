/*
 * Checks how calls based on `VeskBaseApi` turn replies, error statuses and missing replies into
 * the fields that callers read. Most tests prepare an answer in the sandbox, start a call and
 * compare the outcome; those for timeouts and client errors replace the HTTP client's `request`
 * instead. The later groups cover how parameters are sent, and how several calls on one API object
 * queue up and get cancelled.
 */
import { formFile } from '@/platform/storage/form_file';
import { HttpMethod } from '@/wexa_http/options';
import { UploadFileInfo } from '@/wexa_http/upload_file_info';
import { WexaHttpConfig } from '@/wexa_http/wexa_http_config';

import type { LoggedRequest } from '../../../sandbox/observer';
import { withSandbox } from '../../../sandbox/testing';
import { int, record, text } from '../entity/record';
import { VeskBase } from '../vesk_base';
import { VeskBaseApi } from './vesk_base_api';

// Replaced by an automatic mock, so that the last test can decide when the reading of a file ends.
jest.mock('@/platform/storage/form_file');

const sandbox = withSandbox();

// Some tests spy on the shared HTTP client and on `console`; without this, their fake replies
// would leak into later tests.
afterEach(() => {
  jest.restoreAllMocks();
});

/**
 * The `int` matters: a reply with the id "a" must fail as a parse error.
 */
class HouseEntity extends record({ id: int, name: text }) {}

class HouseApi extends VeskBaseApi<HouseEntity, Record<string, unknown>> {
  override readonly entity = HouseEntity;
  /**
   * The wide type lets `SaveHouseApi` override the method with another one.
   */
  override readonly httpMethod: HttpMethod = HttpMethod.get;
  override get apiUrl() {
    return VeskBase.servers.platformUrl;
  }
  override apiMethod({ id }: Record<string, unknown>) {
    return `house/${id}`;
  }
}

class SaveHouseApi extends HouseApi {
  override readonly httpMethod: HttpMethod = HttpMethod.post;
}

/** Makes the sandbox answer with `body`. */
const answer = (body: unknown, { status = 200, path = '/api/house/*' } = {}) =>
  sandbox.spoil({ path, status, body: typeof body === 'string' ? body : JSON.stringify(body) });

/**
 * Picks the fields to compare. `response` is expected even when no reply came, because `errorType`
 * is read from it.
 */
const outcome = async (api = new HouseApi()) => {
  const { success, message, httpCode, statusCode, result, response } = await api.start({ id: 1 });
  return { success, message, httpCode, statusCode, result, errorType: response!.errorType };
};

test('leaves a `pathOnly` parameter out of the body', async () => {
  class RenameHouseApi extends SaveHouseApi {
    override readonly pathOnly = ['id'];
  }
  await new RenameHouseApi().start({ id: 1, name: '云栖小筑' });
  // The default `{}` turns a missing request into a failed comparison instead of a destructuring
  // error.
  const [{ url, body } = {}] = await sandbox.requests();
  expect([url, body]).toEqual([expect.stringMatching(/house\/1$/), { name: '云栖小筑' }]);
});

test.each([
  [
    [{ id: 1 }, { id: 2 }],
    [1, 2],
  ],
  [{}, []],
  [null, undefined],
])('reads the "data" %j as records with the ids %j', async (data, ids) => {
  class HousesApi extends VeskBaseApi<HouseEntity[]> {
    /**
     * `row` in place of `entity` makes the result a list of records.
     */
    override readonly row = HouseEntity;
    override get apiUrl() {
      return VeskBase.servers.platformUrl;
    }
    override apiMethod() {
      return 'house/all';
    }
  }
  await answer({ code: 1, data });
  const { success, result } = await new HousesApi().start();
  // With `data: null` the call succeeds without a list, so `?.` gives undefined; `data: {}` gives
  // an empty list.
  expect([success, result?.map(it => it.id)]).toEqual([true, ids]);
});

describe('a reply with status 200', () => {
  const house = { id: 1, name: '云栖小筑' };

  // The codes 1 and "1" both mean success, but "01" does not, so codes are not compared as
  // numbers. A refused call has the result null even if the reply carries data, as with 3602. A
  // body that is a JSON object or list without a code counts as refused and has its raw text as
  // the message, while `null`, HTML and an empty body are parse errors.
  test.each([
    [
      { code: 1, message: 'ok', data: house },
      { success: true, message: 'ok', statusCode: 1, result: house },
    ],
    [
      { code: '1', data: house },
      { success: true, message: '', statusCode: '1', result: house },
    ],
    [
      { code: 1, data: null },
      { success: true, result: null },
    ],
    [
      { code: 3602, message: '已过期', data: house },
      { errorType: 'task', message: '已过期', statusCode: 3602, result: null },
    ],
    [
      { code: '01', message: '失败' },
      { errorType: 'task', message: '失败' },
    ],
    [
      { code: 500, message: null, data: null },
      { message: '服务器异常.请稍后重试.', errorType: 'task' },
    ],
    [{ code: 500 }, { message: '服务器异常.请稍后重试.', errorType: 'task' }],
    [{ error: 'x' }, { errorType: 'task', message: '{"error":"x"}' }],
    [
      { code: 1, data: { id: 'a' } },
      { errorType: 'parse', message: '数据解析失败', result: null },
    ],
    ['<html>', { errorType: 'parse', message: '数据解析失败' }],
    ['[]', { errorType: 'task', message: '[]' }],
    ['null', { errorType: 'parse', message: '数据解析失败' }],
    ['', { errorType: 'parse', message: '数据解析失败' }],
  ])('with the body %j gives the result %j', async (body, expected) => {
    await answer(body);
    // These defaults describe a failure with status 200; each row's `expected` overrides them, so
    // a row only lists what differs.
    expect(await outcome()).toEqual(
      expect.objectContaining({ success: false, errorType: null, httpCode: 200, ...expected }),
    );
  });
});

describe('an error status', () => {
  // The HTML body offers no message, so the text depends on the status alone. For 401 it is empty.
  test.each([
    [400, '请求错误.请稍后重试.'],
    [401, ''],
    [403, '禁止访问.请稍后重试.'],
    [404, '您访问的页面丢失.请稍后重试.'],
    [405, '您的操作被禁止.请稍后重试.'],
    [406, '网络开小差咯.请稍后重试.'],
    [407, '代理授权失败.请稍后重试.'],
    [408, '您的请求已超时.请稍后重试.'],
    [409, '服务器异常.请稍后重试.'],
    [410, '您访问的是无效资源.'],
    [413, '系统异常.Err.413'],
    [418, '网络开小差咯.请稍后重试.'],
    [500, '服务器处理异常.请稍后重试.'],
    [501, '服务器请求异常.请稍后重试.'],
    [502, '无效的服务器请求.请稍后重试.'],
    [503, '服务器暂无响应.请耐心等待.'],
    [504, '服务器响应超时.请耐心等待.'],
    [505, '服务器处理异常.Err.505'],
  ])('%d without a JSON body gives the message "%s"', async (status, message) => {
    await answer('<html>', { status });
    expect(await outcome()).toMatchObject({
      success: false,
      errorType: 'response',
      httpCode: status,
      message,
    });
  });

  // A message from the server wins over the status text unless it is empty or absent. A 401 keeps
  // its empty message even when the server sends one.
  test.each([
    [500, { message: '库存不足' }, '库存不足'],
    [401, { message: '库存不足' }, ''],
    [500, { message: '' }, '服务器处理异常.请稍后重试.'],
    [
      503,
      { status: 503, error: 'Service Unavailable', path: '/app/order/list' },
      '服务器暂无响应.请耐心等待.',
    ],
  ])('%d with the body %j gives the message "%s"', async (status, body, message) => {
    await answer(body, { status });
    expect((await outcome()).message).toBe(message);
  });
});

describe('without a reply', () => {
  const noReply = { success: false, httpCode: 0, errorType: 'other' };

  test('a refused connection gives the message to check the network', async () => {
    // jsdom logs refused connections as errors.
    jest.spyOn(console, 'error').mockImplementation();
    const api = new HouseApi();
    // The test relies on nothing listening on port 1 of this machine.
    jest.spyOn(api, 'apiUrl', 'get').mockReturnValue('http://127.0.0.1:1/');
    expect(await outcome(api)).toMatchObject({ ...noReply, message: '网络异常.请检查你的网络.' });
  });

  // An address in capitals counts as bad too, although URL schemes ignore case.
  test.each(['', 'ftp://a.test/', 'HTTP://a.test/'])('sends nothing to the bad URL "%s"', async address => {
    // Only watches the client, without replacing it, so the check below fails if a request goes
    // out.
    const request = jest.spyOn(WexaHttpConfig.client, 'request');
    const api = new HouseApi();
    jest.spyOn(api, 'apiUrl', 'get').mockReturnValue(address);
    expect(await outcome(api)).toMatchObject({
      success: false,
      httpCode: 0,
      message: '网络开小差咯.请稍后重试.',
    });
    expect(request).not.toHaveBeenCalled();
  });

  // The three timeouts share one text. For `other`, the kind of `clientError` decides: a
  // `SyntaxError` means unreadable data, a plain `Error` gives the general text.
  test.each([
    ['connectTimeout', null, '连接超时.请稍后重试.'],
    ['sendTimeout', null, '连接超时.请稍后重试.'],
    ['receiveTimeout', null, '连接超时.请稍后重试.'],
    ['other', new SyntaxError(), '数据解析错误.'],
    ['other', new Error(), '网络开小差咯.请稍后重试.'],
  ])('error type %s with the error %p gives "%s"', async (errorType, clientError, message) => {
    const response = { success: false, statusCode: 0, errorType, clientError, body: null, headers: {} };
    // Replacing the client's answer makes it unnecessary to wait for real timeouts.
    jest.spyOn(WexaHttpConfig.client, 'request').mockResolvedValue(response as never);
    expect(await outcome()).toMatchObject({ message });
  });
});

describe('parameters', () => {
  test('of a GET go into the query, lists as repeated names', async () => {
    await new HouseApi().start({ id: 7, l: [1, 2], none: null });
    // `id` is both in the path and in the query, since this API does not declare it as `pathOnly`.
    // The null parameter is left out.
    expect((await sandbox.requests())[0]!.url).toMatch(/\/api\/house\/7\?id=7&l=1&l=2$/);
  });

  test('of a POST go as JSON', async () => {
    await new SaveHouseApi().start({ id: 7, l: [1], none: null });
    const [request] = await sandbox.requests();
    expect(request!.headers['content-type']).toBe('application/json;charset=UTF-8');
    // Unlike in a query, null is kept in a JSON body.
    expect(request!.body).toEqual({ id: 7, l: [1], none: null });
  });
});

describe('several calls on one API object', () => {
  // Records when a call asks for its URL and when it finishes, which shows whether calls overlap.
  class LoggingApi extends HouseApi {
    readonly steps: string[] = [];
    override onUrl(params: Record<string, unknown>) {
      this.steps.push(`ask ${params.id}`);
      return super.onUrl(params);
    }
    override onFinish() {
      this.steps.push('end');
    }
  }

  test('run one after another, each with its own parameters', async () => {
    await answer({ code: 1 });
    const api = new LoggingApi();
    // All three start before the first has a reply, so without a queue the "ask" steps would come
    // before the first "end".
    await Promise.all([1, 2, 3].map(id => api.start({ id })));
    // `onUrl` is called twice per request: also to check whether the server may see the session.
    expect(api.steps.filter((it, index, all) => it !== all[index - 1])).toEqual([
      'ask 1',
      'end',
      'ask 2',
      'end',
      'ask 3',
      'end',
    ]);
  });

  test('are all cancelled by `cancel`, which does not affect later calls', async () => {
    await answer({ code: 1 });
    // Keeps call 1 waiting for its reply, so calls 2 and 3 are still queued when `cancel` comes.
    await sandbox.spoil({ path: '/api/house/1', delay: 60_000 });
    const api = new LoggingApi();
    const calls = [1, 2, 3].map(id => api.start({ id }));
    // Gives call 1 time to get under way.
    await new Promise(resolve => setTimeout(resolve, 100));
    api.cancel();
    // Call 4 starts right after `cancel`, before the cancelled calls have settled, and is expected
    // to end as cancelled too. Only call 5, started after all four have settled, has to succeed.
    calls.push(api.start({ id: 4 }));
    for (const data of await Promise.all(calls)) expect(data).toMatchObject({ cancel: true, success: false });
    expect(api.steps).not.toContain('end');
    // A queued call that gets cancelled must not even ask for its URL.
    expect(api.steps).not.toContain('ask 2');

    expect(await api.start({ id: 5 })).toMatchObject({ cancel: false, success: true });
  });

  test('send nothing when cancelled right after the start', async () => {
    const api = new HouseApi();
    const call = api.start({ id: 1 });
    // There is no `await` after `start`, so the cancellation comes in the same turn of the event
    // loop.
    api.cancel();
    expect((await call).cancel).toBe(true);
    expect(await sandbox.requests()).toEqual([]);
  });

  test('continue after a call whose request could not be built', async () => {
    await answer({ code: 1 });
    const api = new HouseApi();
    // Throws only once: the first call fails while its request is built, and the second uses the
    // real method. The queue must move on after that failure.
    jest.spyOn(api, 'apiMethod').mockImplementationOnce(() => {
      throw new Error('no id');
    });
    const [first, second] = await Promise.all([api.start({}), api.start({})]);
    expect(first).toMatchObject({ success: false, message: '网络开小差咯.请稍后重试.' });
    expect(second.success).toBe(true);
  });

  test('send no form when cancelled while its files are being read', async () => {
    class PhotoApi extends HouseApi {
      override readonly httpMethod = HttpMethod.upload;
    }
    // Assigned when `formFile` is called, so it must not be called before the API has begun to
    // read the file.
    let finishReading!: (file: unknown) => void;
    jest.mocked(formFile).mockImplementation(() => new Promise(resolve => (finishReading = resolve)));
    const api = new PhotoApi();
    const upload = async (meanwhile: () => void) => {
      const call = api.start({ photo: new UploadFileInfo('/photo.png') });
      // Lets the call get as far as reading the file, so that `meanwhile` runs during the reading.
      await new Promise(resolve => setTimeout(resolve));
      meanwhile();
      finishReading(new Blob(['x']));
      return call;
    };

    expect((await upload(() => api.cancel())).cancel).toBe(true);
    expect(await sandbox.requests()).toEqual([]);
    // The same upload without a cancellation does send a form, which shows that the empty list
    // above is due to `cancel`.
    await upload(() => {});
    const [{ headers }] = (await sandbox.requests()) as [LoggedRequest];
    expect(headers['content-type']).toMatch(/^multipart\/form-data; boundary=/);
  });
});
