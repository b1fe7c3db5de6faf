import { Platform } from 'react-native';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';

import { StatusBar } from '@/platform/view/status_bar';
import { AppNavigator } from '@/vesk_base/router/app_navigator';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import { followAppState } from './app_state';
import { until } from './until';

const onIphones = Platform.OS === 'ios' ? test : test.skip;

const show = followAppState();
let app: ReactTestRenderer;
const looks = () =>
  app.root
    .findAll(it => String(it.type) === 'RNSScreen')
    .map(it => `${it.props.statusBarStyle}${it.props.statusBarHidden ? ' hidden' : ''}`);

beforeAll(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  NavigatorUtils.pushRoute('light', () => <StatusBar barStyle="dark-content" />, {});
});
beforeEach(async () => {
  if (Platform.OS !== 'ios') return;
  app = create(<AppNavigator />);
  await until(() => app.toJSON() && looks()[0] === 'dark', 'the light page');
});
afterEach(() => act(() => app?.unmount()));

onIphones('shows a light status bar on a dark page, none on a video, and a dark one afterwards', async () => {
  const dark = NavigatorUtils.pushRoute('dark', () => <StatusBar barStyle="light-content" />, {});
  await until(() => looks().at(-1) === 'light', 'the dark page');
  const film = NavigatorUtils.pushRoute('film', () => <StatusBar hidden />, {});
  await until(() => looks().at(-1) === 'light hidden', 'the film');
  for (const it of [film, dark]) NavigatorUtils.removeRoute(it);
  await until(() => looks().join() === 'dark', 'the light page again');
});

onIphones(
  'updates the status bar for a page that closed in the background only when the app is active again',
  async () => {
    const call = NavigatorUtils.pushRoute('call', () => <StatusBar barStyle="light-content" />, {});
    await until(() => looks().at(-1) === 'light', 'the call');
    show('background');
    NavigatorUtils.removeRoute(call);
    await until(() => looks().length === 1, 'the end of the call');
    // In the background there is no window that could pass the change on to iOS: it would be lost.
    expect(looks()).toEqual(['light']);
    act(() => show('active'));
    expect(looks()).toEqual(['dark']);
  },
);
