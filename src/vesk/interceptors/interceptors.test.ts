/*
 * Tests the request headers, the handling of a 401 and the logging by sending requests to a
 * sandbox and reading back what arrived there. The client, `VeskBase` and the event bus are shared
 * state, so the order of steps within a test matters: a sign-in changes the token for the requests
 * that follow.
 */
import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskBase } from '@/vesk_base/vesk_base';
import { HttpClient } from '@/wexa_http/http_client';
import { WexaHttpConfig } from '@/wexa_http/wexa_http_config';

import { withSandbox } from '../../../sandbox/testing';
import { OauthZentroInfoApi, OauthZentroLoginApi } from '../api/login/oauth_api';
import { DeviceInfoHelper } from '../app/device_info_helper';
import { settings } from '../config/settings';
import { TokenExpiredEvent } from '../event/login/token_expired_event';

const sandbox = withSandbox();

/**
 * One listener serves the whole file, so its calls are cleared before each test; otherwise
 * `not.toHaveBeenCalled` would see events of earlier ones.
 */
const expired = jest.fn();
VeskApplication.eventBus.on(TokenExpiredEvent, expired);
beforeEach(() => {
  expired.mockClear();
});
afterEach(() => {
  jest.restoreAllMocks();
});

/**
 * Reads the last recorded request, so what a test sent before does not matter. Header names arrive
 * in lower case: `equipmentId` is found as `equipmentid`.
 */
const headersTo = async (url: string) => {
  await WexaHttpConfig.client.request({ method: 'GET', url });
  return (await sandbox.requests()).at(-1)!.headers;
};

test("sends the session only to the platform's own hosts, and compares the port too", async () => {
  const { accessToken } = await sandbox.signIn('anna');
  expect((await headersTo(settings.appUrl)).accesstoken).toBe(accessToken);
  expect((await headersTo(settings.platformUrl)).accesstoken).toBe(accessToken);
  expect(await headersTo(settings.storageUrl)).not.toHaveProperty('accesstoken');
  // The platform's URL is part of this one, but the host is that of the storage. A plain text
  // search for the URL would send the session here.
  expect(await headersTo(settings.storageUrl + settings.appUrl)).not.toHaveProperty('accesstoken');

  VeskBase.accessToken = '';
  expect(await headersTo(settings.appUrl)).not.toHaveProperty('accesstoken');
});

test("uses an endpoint's own token only while no user is signed in", async () => {
  await new OauthZentroLoginApi('from-sdk').exchange();
  expect((await sandbox.requests())[0]!.headers.accesstoken).toBe('from-sdk');
  const { accessToken } = await sandbox.signIn('anna');
  await new OauthZentroLoginApi('from-sdk').exchange();
  // Index 1 is the second exchange, as `signIn` adds no entry to the recorded requests.
  expect((await sandbox.requests())[1]!.headers.accesstoken).toBe(accessToken);
});

test('sends a description of the device with every request', async () => {
  const { devinfo, equipmentid } = await headersTo(settings.appUrl);
  // `toEqual` tells null from a missing key, so unknown values must be sent as null. The ratio
  // needs decimals on both sides: `375.0*812.0` matches, `375*812` does not.
  expect(JSON.parse(Buffer.from(devinfo as string, 'base64').toString())).toEqual({
    osType: null,
    appVersion: device.appVersion,
    deviceName: null,
    netType: '',
    supported32BitAbis: null,
    supported64BitAbis: null,
    supportedAbis: null,
    screenRatio: expect.stringMatching(/^\d+\.\d+\*\d+\.\d+$/),
    systemVersion: null,
  });
  expect(equipmentid).toBeUndefined();

  DeviceInfoHelper.instance.iosDeviceId = 'phone-1';
  expect((await headersTo(settings.appUrl)).equipmentid).toBe('phone-1');
});

test('fires an event for an expired session, and gives the caller no message to show', async () => {
  await sandbox.signIn('anna');
  expect((await new OauthZentroInfoApi().start()).success).toBe(true);
  expect(expired).not.toHaveBeenCalled();

  await sandbox.call('expire', { user: 'anna' });
  expect(await new OauthZentroInfoApi().start()).toMatchObject({ httpCode: 401, message: '' });
  expect(expired).toHaveBeenCalledTimes(1);
});

test("ignores a stale 401 for the previous user's session", async () => {
  await sandbox.signIn('anna');
  await sandbox.call('expire', { user: 'anna' });
  const call = new OauthZentroInfoApi().start();
  // Lets the request leave with the first user's token before the second signs in.
  // `TokenInterceptor` compares the token from before the request with the current one, finds them
  // different and fires nothing.
  await new Promise(resolve => setTimeout(resolve, 0));
  await sandbox.signIn('ben');
  expect((await call).httpCode).toBe(401);
  expect(expired).not.toHaveBeenCalled();
});

test('a second `VeskBase.init` changes nothing', async () => {
  const { client } = WexaHttpConfig;
  const other = new HttpClient({} as never);
  VeskBase.init(other, { logTag: 'OTHER', ownOrigins: [], platformUrl: '', robotUrl: '' });
  expect(WexaHttpConfig.client).toBe(client);
  expect(other.interceptors).toEqual([]);
  expect(LogUtil.tag).toBe('VESK_TAG');
});

test('logs each step when logging is on, but no secrets', async () => {
  const lines: string[] = [];
  jest.spyOn(console, 'log').mockImplementation(line => void lines.push(line));
  const { accessToken } = await sandbox.signIn('anna');
  await new OauthZentroInfoApi().start();
  expect(lines).toEqual([]);

  WexaHttpConfig.isLogging = true;
  await new OauthZentroInfoApi().start({ password: 'p-1' } as object);
  WexaHttpConfig.isLogging = false;
  const text = lines.join('\n');
  expect(text).toMatch(/^OauthZentroInfoApi@\w+: No\.1 api 开始 \n/);
  expect(text).toContain('"accessToken":"***"');
  // The name must appear: it proves that the response is logged at all and that the secrets are
  // masked within it.
  expect(text).toContain('安娜');
  expect(text).not.toContain(accessToken);
  expect(text).not.toContain('p-1');
});
