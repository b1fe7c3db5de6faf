/*
 * Checks when a failed API call leads to a report in the team's chat, and what the report says.
 * Each test makes a login call against the sandbox, then reads the texts that arrived at the
 * robot's address. Masking, the length limit and the cases without a report are covered.
 */
import { withSandbox } from '../../../sandbox/testing';
import { VeskBase } from '../vesk_base';
import { VeskBaseApi } from './vesk_base_api';

const sandbox = withSandbox();

/**
 * Has a token in its URL, so that masking of the address can be checked too.
 */
class LoginApi extends VeskBaseApi<unknown, object> {
  override get apiUrl() {
    return VeskBase.servers.platformUrl;
  }
  override apiMethod() {
    return 'login?access_token=T-1';
  }
}

const reports = async () => {
  // The call does not await its report.
  await new Promise(resolve => setTimeout(resolve, 100));
  const requests = await sandbox.requests('/robot/send');
  return requests.map(it => (it.body as { markdown: { text: string } }).markdown.text);
};

// Set before each test, because one case below sets it to null and no report is sent without it.
beforeEach(() => {
  VeskBase.dingTalkAccessToken = 'robot';
});

test('reports a failed call with its secrets and personal data masked', async () => {
  const { accessToken } = await sandbox.signIn('anna');
  // Code 0 makes the call fail despite status 200, and the body holds the session token, which
  // must not appear in the report.
  const body = `{"code":0,"message":"密码错误","data":{"accessToken":"${accessToken}"}}`;
  await sandbox.spoil({ path: '/api/login', status: 200, body });
  // Covers each kind of parameter: texts get masked, even the digits in `phone` and `code`, while
  // the numeric `id` and the number `page` stay.
  await new LoginApi().start({ phone: '138', code: '1234', id: '7', page: 2, content: '我住在幸福里' });

  expect(await reports()).toEqual([
    [
      `> ### 接口地址\n> ${VeskBase.servers.platformUrl}login?access_token=***`,
      '> ### 接口响应头\n> {}',
      '> ### 接口参数\n> {"phone":"***","code":"***","id":"7","page":2,"content":"***"}',
      '> ### 错误类型\n> 网络错误类型:task',
      '> ### 接口返回数据/错误信息\n> 接口数据:{"code":0,"message":"密码错误","data":{"accessToken":"***"}}',
    ].join('\n\n'),
  ]);
});

test.each([
  [1000, 1000],
  [1001, 999],
])('parameters of %d characters are reported with %d characters', async (length, reported) => {
  // `{"id":""}` has 9 characters, so a length of 1000 needs an id of 991 digits. An id of digits
  // only is not replaced by "***", which keeps the length exact.
  const frame = JSON.stringify({ id: '' }).length;
  await new LoginApi().start({ id: '1'.repeat(length - frame) });
  expect(/接口参数\n> (.*)\n/.exec((await reports())[0]!)![1]).toHaveLength(reported);
});

test('reports the message of an error that was thrown in the app', async () => {
  const api = new LoginApi();
  // Throws while the URL is being built, so there is no body and the report falls back to the
  // error's text.
  jest.spyOn(api, 'apiMethod').mockImplementation(() => {
    throw new Error('no id');
  });
  await api.start();
  expect((await reports())[0]).toMatch(/错误信息:Error: no id$/);
});

test.each([
  ['a successful call', async () => sandbox.spoil({ path: '/api/login', status: 200, body: '{"code":1}' })],
  ["a build without a robot's token", async () => void (VeskBase.dingTalkAccessToken = null)],
  ['a failing robot', async () => sandbox.spoil({ path: '*', status: 500 })],
])('%s triggers no further report', async (name, prepare) => {
  await prepare();
  await new LoginApi().start();
  // The failing robot still gets the report of the login call; a second one would mean that the
  // failed report was itself reported.
  expect(await reports()).toHaveLength(name === 'a failing robot' ? 1 : 0);
});
