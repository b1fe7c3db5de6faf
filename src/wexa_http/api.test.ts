/*
 * Runs a small endpoint through the real `start` and `cancel` while the HTTP client is replaced by
 * a fixed reply. The messages caught from the console show which steps ran and in what order, so
 * both tests compare whole lists of log lines.
 */
import { HttpMethod } from './options';
import { Response } from './response';
import { SimpleApi } from './simple_api';
import { WexaHttpConfig } from './wexa_http_config';

class CountApi extends SimpleApi<number> {
  override readonly httpMethod = HttpMethod.get;
  override readonly responseResult = 'n';
  override onUrl() {
    return 'http://a.test/';
  }
  override onResponseCode() {
    return 1;
  }
  override onResponseResult() {
    return true;
  }
  override onExtractResult(value: unknown) {
    return Number(value);
  }
}

let lines: string[] = [];
beforeEach(() => {
  lines = [];
  // Collects the messages without their tags.
  jest
    .spyOn(console, 'log')
    .mockImplementation(line => void lines.push(/^\w+@\w+: (.*)/.exec(line)![1]!.trim()));
  // Builds a new `Response` per call, because a call may write an `errorType` into its own.
  jest
    .spyOn(WexaHttpConfig.client, 'request')
    .mockImplementation(async () => new Response({ success: true, statusCode: 200, body: '{"n":7}' }));
});

test('logs each step, and numbers the calls that one object runs at a time', async () => {
  const api = new CountApi();
  const [{ result }] = await Promise.all([api.start(), api.start()]);
  expect(result).toBe(7);
  const steps = [
    '构建请求选项参数',
    'http request',
    'http response',
    '开始解析服务器返回数据',
    '解析进行中...',
    '分析接口请求结果： 成功',
    '服务器返回成功，进入成功数据解析...',
    '服务器返回的信息:',
    '解析结束',
    'api接口调用完成，进入回调...',
    '接口调用正常',
    'api调用结束',
    'api调用成功了',
    'api完成调用',
  ];
  // Both start lines come first because `start` logs at once, whereas each run waits for its
  // predecessor.
  expect(lines).toEqual(['No.1 api 开始', 'No.2 api 开始', ...steps, 'No.1 结束', ...steps, 'No.2 结束']);

  lines = [];
  await api.start();
  // The count fell back to 0 when both calls ended, so numbering restarts.
  expect(lines[0]).toBe('No.1 api 开始');
});

test('cancels only a running call, and only once', async () => {
  const api = new CountApi();
  api.cancel();
  const call = api.start();
  // The run is still at its first `await`, so no request step is logged.
  api.cancel();
  api.cancel();
  await call;
  expect(lines).toEqual([
    ...['取消本次api调用', '此api未开始调用'],
    'No.1 api 开始',
    ...['取消本次api调用', '取消本次api调用', '此api调用已取消'],
    ...['api取消调用', 'No.1 结束'],
  ]);
});
