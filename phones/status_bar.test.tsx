import { Platform } from 'react-native';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';

import { StatusBar } from '@/platform/view/status_bar';
import { AppNavigator } from '@/vesk_base/router/app_navigator';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import { until } from './until';

const onIphones = Platform.OS === 'ios' ? test : test.skip;

let app: ReactTestRenderer;
const looks = () =>
  app.root
    .findAll(it => String(it.type) === 'RNSScreen')
    .map(it => `${it.props.statusBarStyle}${it.props.statusBarHidden ? ' hidden' : ''}`);

onIphones('the clock is light above a dark page, gone above a film, and dark again afterwards', async () => {
  NavigatorUtils.pushRoute('light', () => <StatusBar barStyle="dark-content" />, {});
  jest.spyOn(console, 'error').mockImplementation(() => {});
  app = create(<AppNavigator />);
  await until(() => app.toJSON() && looks()[0] === 'dark', 'the light page');
  const dark = NavigatorUtils.pushRoute('dark', () => <StatusBar barStyle="light-content" />, {});
  await until(() => looks().at(-1) === 'light', 'the dark page');
  const film = NavigatorUtils.pushRoute('film', () => <StatusBar hidden />, {});
  await until(() => looks().at(-1) === 'light hidden', 'the film');
  for (const it of [film, dark]) NavigatorUtils.removeRoute(it);
  await until(() => looks().join() === 'dark', 'the light page again');
  act(() => app.unmount());
});
