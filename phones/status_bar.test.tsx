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

onIphones('the clock is light above a dark page, gone above a film, and dark again afterwards', async () => {
  const dark = NavigatorUtils.pushRoute('dark', () => <StatusBar barStyle="light-content" />, {});
  await until(() => looks().at(-1) === 'light', 'the dark page');
  const film = NavigatorUtils.pushRoute('film', () => <StatusBar hidden />, {});
  await until(() => looks().at(-1) === 'light hidden', 'the film');
  for (const it of [film, dark]) NavigatorUtils.removeRoute(it);
  await until(() => looks().join() === 'dark', 'the light page again');
});

onIphones('the system hears of a page that has closed in the background when the app is back', async () => {
  const call = NavigatorUtils.pushRoute('call', () => <StatusBar barStyle="light-content" />, {});
  await until(() => looks().at(-1) === 'light', 'the call');
  show('background');
  NavigatorUtils.removeRoute(call);
  await until(() => looks().length === 1, 'the end of the call');
  // Told now, the screen would turn to a window that is not there.
  expect(looks()).toEqual(['light']);
  act(() => show('active'));
  expect(looks()).toEqual(['dark']);
});
