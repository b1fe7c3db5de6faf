import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { Global } from '../../config/global';
import { settings } from '../../config/settings';
import { MaterialSubRouteEntity } from '../../entity/home/home_entities';
import { LoginEntity } from '../../entity/login/login_entity';
import { GoLoginEvent } from '../../event/login/session_events';
import { openMenu } from './open_menu';

const user = LoginEntity.fromJson({ id: 1, accessToken: 'session' });
const { h5Url, shoppingMall } = settings;

const opened: unknown[][] = [];

beforeEach(() => {
  opened.length = 0;
  const note = (name: string) => (async (...args: unknown[]) => void opened.push([name, ...args])) as never;
  jest.spyOn(NavigatorUtils, 'pushByName').mockImplementation(note('push'));
  jest.spyOn(VeskWebView, 'enter').mockImplementation(note('web'));
  jest.spyOn(ToastUtil, 'show').mockImplementation(note('toast'));
  jest.spyOn(VeskApplication.eventBus, 'fire').mockImplementation(note('event'));
});

const FONT = { statusBarFontColor: '0' };
const h5 = { appBar: false, statusBar: false };

test.each([
  ['shows a toast for a menu that is coming soon', 0, '', {}, {}, null, ['toast', '敬请期待']],
  [
    'opens a topic page with its type',
    1,
    '/t',
    { type: '2' },
    {},
    null,
    ['push', '/t', { params: { type: 2, title: '菜单' } }],
  ],
  [
    'opens the live list, by default with all types',
    1,
    'l',
    { liveType: null },
    {},
    null,
    ['push', 'l', { params: { liveType: -1 } }],
  ],
  [
    'asks a visitor to sign in for a page that needs an account',
    1,
    '/p',
    {},
    {},
    null,
    ['event', expect.any(GoLoginEvent)],
  ],
  ['opens a page that needs an account for a signed-in user', 1, '/p', {}, {}, user, ['push', '/p']],
  [
    'opens a web page of the platform',
    2,
    'a.html',
    { token: '0', from: 'home' },
    FONT,
    user,
    ['web', { ...h5, url: `${h5Url}a.html?from=home`, isDarkTheme: false }],
  ],
  [
    'passes the session to a web page that needs it',
    2,
    'a.html',
    { token: '1' },
    { statusBarFontColor: '1' },
    user,
    ['web', { ...h5, url: `${h5Url}a.html`, isDarkTheme: true, token: 'session', domain: 'localhost' }],
  ],
  [
    'passes the session to the mall',
    3,
    'http://mall/',
    { x: 1 },
    {},
    user,
    [
      'web',
      expect.objectContaining({ url: 'http://mall/', token: 'session', domain: shoppingMall, appBar: true }),
    ],
  ],
  ['does nothing for a web page whose settings are incomplete', 2, 'a.html', {}, {}, null, undefined],
])('%s', async (_, type, url, urlParams, configParams, account, expected) => {
  jest.spyOn(Global, 'getLocalUserAccount').mockReturnValue(account);
  const texts = { urlParams: JSON.stringify(urlParams), configParams: JSON.stringify(configParams) };
  await openMenu(MaterialSubRouteEntity.fromJson({ name: '菜单', type, url, ...texts }));
  expect(opened[0]).toEqual(expected);
});
