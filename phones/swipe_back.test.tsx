import { Platform, Text } from 'react-native';
import { PanGestureHandler } from 'react-native-gesture-handler';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';

import { AppNavigator } from '@/vesk_base/router/app_navigator';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BackGuard } from '@/vesk_base/widgets/back_guard';

import { until } from './until';

const options = { transition: 'inFromRight' } as const;

let app: ReactTestRenderer;
/** Whether the uppermost page can be closed by a swipe from the left edge. */
const canSwipe = () => app.root.findAllByType(PanGestureHandler).at(-1)!.props.enabled;

beforeAll(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  NavigatorUtils.pushRoute('first', () => null, {});
  app = create(<AppNavigator />);
  await until(() => app.toJSON(), 'the first page');
});
afterAll(() => act(() => app.unmount()));

test('never lets the user swipe back from a page with a back guard', async () => {
  const view = (
    <BackGuard onWillPop={() => false}>
      <Text>asks</Text>
    </BackGuard>
  );
  const route = NavigatorUtils.pushRoute('asks', () => view, options);
  await until(() => route.isGuarded, 'the page');
  await until(() => !canSwipe(), 'the swipe to be disabled');
  NavigatorUtils.removeRoute(route);
});

test('disables the swipe back while a page plays a video in full screen', async () => {
  const hasSwipe = Platform.OS === 'ios';
  const route = NavigatorUtils.pushRoute('video', () => <Text>video</Text>, options);
  await until(
    () => canSwipe() === hasSwipe && app.root.findAllByProps({ children: 'video' }).length,
    'the page',
  );
  const leaveFullScreen = route.addBackGuard(() => false);
  await until(() => !canSwipe(), 'the swipe to be disabled');
  leaveFullScreen();
  await until(() => canSwipe() === hasSwipe, 'the swipe to be enabled');
});
