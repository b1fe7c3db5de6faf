/*
 * Runs `checkVersion` against the sandbox server and counts the dialogs that it opens. The
 * installed version is faked on `device` and the offered one is set through `sandbox.call`, both
 * before the check reads them. The last two tests cover the App Store request itself and a failing
 * server.
 */
import { device } from '@/platform/device/device';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { WexaHttpConfig } from '@/wexa_http/wexa_http_config';

import { withSandbox } from '../../../sandbox/testing';
import { IosStoreVersionApi } from '../api/app/update_version_apis';
import { AppUpdateType } from '../entity/app/update_version_entities';
import { VersionUtils } from './version_utils';

const sandbox = withSandbox();
/**
 * The page at the bottom of the stack is not a dialog, hence the subtraction.
 */
const dialogs = () => VeskApplication.routeObserver.routes.length - 1;

beforeAll(() => SpUtil.getInstance());
// `VersionUtils` opens no dialog while an earlier one is open, so a case that expects one depends
// on the previous case's dialog being gone.
beforeEach(() => void NavigatorUtils.push('/root', { clearStack: true }));
// This also puts back the `device` properties replaced in a test.
afterEach(() => jest.restoreAllMocks());

const { app, browser } = AppUpdateType;

// Versions are compared by their digits as one number: "2.0" is 20 and thus not newer than build
// 190, but "1.10.0" is 1100 and is. The browser rows ask only whether the numbers differ, so 10 is
// offered to build 999.
test.each([
  { appVersion: '1.3.2', buildNumber: '132', answer: false },
  { appVersion: '1.3.2', buildNumber: '131', answer: true },
  { appVersion: '2.0', buildNumber: '190', answer: false },
  { appVersion: '1.10.0', buildNumber: '190', answer: true },
  { appVersion: '', buildNumber: '1', answer: null },
  { appVersion: 'new', buildNumber: '1', answer: false },
  { appVersion: '1.0', buildNumber: '999', updateType: browser, answer: null, isShown: true },
  { appVersion: '1.3.2', buildNumber: '132', updateType: browser, answer: null, isShown: false },
  { appVersion: '9.0', buildNumber: '1', updateType: 7, answer: null },
])(
  'with build $buildNumber installed and version $appVersion on the server, `checkVersion` returns $answer',
  async ({ buildNumber, answer, isShown, ...version }) => {
    jest.replaceProperty(device, 'buildNumber', buildNumber);
    await sandbox.call('version', { updateType: app, ...version });
    expect(await VersionUtils.checkVersion()).toBe(answer);
    // By default a dialog is expected only with the answer true; the browser rows set `isShown`
    // because their answer is null either way.
    expect(dialogs()).toBe(Number(isShown ?? answer === true));
  },
);

test.each([
  { inStore: '2.1.0', isShown: 1 },
  { inStore: '2.1', isShown: 1 },
  { inStore: '2.0.9', isShown: 0 },
  { inStore: '2.0.9.1', isShown: 0 },
  { inStore: '1.9.9', isShown: 0 },
  { inStore: 'soon', isShown: 0 },
])(
  'iOS with version 2.0.9, and $inStore in the App Store: $isShown dialogs',
  async ({ inStore, isShown }) => {
    jest.replaceProperty(device, 'osType', 'ios');
    jest.replaceProperty(device, 'appVersion', '2.0.9');
    // The store is asked only if the server's version is newer than the installed build, so the
    // sandbox's default version has to be newer.
    await sandbox.call('version');
    const reply = { success: true, result: [{ version: inStore }] };
    jest.spyOn(IosStoreVersionApi.prototype, 'start').mockResolvedValue(reply as never);
    await VersionUtils.checkVersion();
    expect(dialogs()).toBe(isShown);
  },
);

test.each([
  { forceUpdate: false, isShown: 0 },
  { forceUpdate: true, isShown: 1 },
  { updateType: browser, isShown: 1 },
])(
  'on return to the foreground, shows only a required update, and only once: %j',
  async ({ isShown, ...version }) => {
    jest.replaceProperty(device, 'buildNumber', '131');
    await sandbox.call('version', { updateType: app, ...version });
    // The second round finds the first dialog still open and must not stack another on it.
    for (let day = 0; day < 2; day++) await VersionUtils.checkVersion({ onlyIfRequired: true });
    expect(dialogs()).toBe(isShown);
  },
);

test('sends a GET request to the App Store', async () => {
  // The rejected request keeps the test off the network. `start` is awaited without a catch, so it
  // must resolve even then.
  const request = jest.spyOn(WexaHttpConfig.client, 'request').mockRejectedValue(new Error('offline'));
  await new IosStoreVersionApi().start();
  expect(request.mock.lastCall![0]).toMatchObject({
    method: 'GET',
    url: expect.stringContaining('lookup?id='),
  });
});

test('offers nothing when the request fails', async () => {
  await sandbox.spoil({ path: '/api/app_versions/*', status: 500 });
  expect(await VersionUtils.checkVersion()).toBe(false);
  expect(dialogs()).toBe(0);
});
