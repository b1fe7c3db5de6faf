import { Platform, Text } from 'react-native';
import { PanGestureHandler } from 'react-native-gesture-handler';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';

import { AppNavigator } from '@/vesk_base/router/app_navigator';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BackGuard } from '@/vesk_base/widgets/back_guard';

import { until } from './until';

const options = { transition: 'inFromRight' } as const;

let app: ReactTestRenderer;
/** Whether the uppermost page follows a finger that comes in from the left edge. */
const canSwipe = () => app.root.findAllByType(PanGestureHandler).at(-1)!.props.enabled;

beforeAll(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  NavigatorUtils.pushRoute('first', () => null, {});
  app = create(<AppNavigator />);
  await until(() => app.toJSON(), 'the first page');
});
afterAll(() => act(() => app.unmount()));

test('a page that wants to be asked is not swiped away, from its first moment on', async () => {
  const view = (
    <BackGuard onWillPop={() => false}>
      <Text>asks</Text>
    </BackGuard>
  );
  const route = NavigatorUtils.pushRoute('asks', () => view, options);
  await until(() => route.isGuarded, 'the page');
  await until(() => !canSwipe(), 'the swipe to rest');
  NavigatorUtils.removeRoute(route);
});

test('a page that plays a film in full screen is not swiped away meanwhile', async () => {
  const hasSwipe = Platform.OS === 'ios';
  const route = NavigatorUtils.pushRoute('film', () => <Text>film</Text>, options);
  await until(
    () => canSwipe() === hasSwipe && app.root.findAllByProps({ children: 'film' }).length,
    'the page',
  );
  const leaveFullScreen = route.addBackGuard(() => false);
  await until(() => !canSwipe(), 'the swipe to rest');
  leaveFullScreen();
  await until(() => canSwipe() === hasSwipe, 'the swipe');
});
