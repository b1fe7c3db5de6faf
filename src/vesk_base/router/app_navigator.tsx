import {
  CommonActions,
  createNavigationContainerRef,
  DefaultTheme,
  NavigationContainer,
} from '@react-navigation/native';
import {
  createStackNavigator,
  type StackAnimationName,
  type StackNavigationOptions,
  type StackNavigationProp,
} from '@react-navigation/stack';
import { Component, useEffect } from 'react';
import { Easing, Platform, useWindowDimensions } from 'react-native';

import { appLife } from '@/platform/app_life';
import type { Unsubscribe } from '@/platform/emitter';

import { VeskApplication } from '../vesk_application';
import { ErrorBoundary } from '../widgets/error_boundary';
import { Surround } from '../widgets/scope';
import type { AppRoute, RouteTransition } from './app_route';
import { NavigatorUtils } from './navigator_utils';

const SCREEN = 'route';

type Screens = { [SCREEN]: undefined };

const Stack = createStackNavigator<Screens>();
const container = createNavigationContainerRef();
const stack = VeskApplication.routeObserver;

/** Routes by key, for as long as something of them is on the screen: a closed one still slides out. */
const drawn = new Map<string, AppRoute>();

const navigationState = () => ({
  index: stack.routes.length - 1,
  routes: stack.routes.map(({ key }) => ({ key, name: SCREEN })),
});

const ANIMATIONS: Record<RouteTransition, StackAnimationName> = {
  inFromRight: 'slide_from_right',
  inFromBottom: 'slide_from_bottom',
  fadeIn: 'fade',
  none: 'none',
  own: 'fade',
};

function optionsOf(route: AppRoute | undefined): StackNavigationOptions {
  if (!route) return {};
  const timing = {
    animation: 'timing' as const,
    config: { duration: route.transitionDuration, easing: Easing.out(Easing.cubic) },
  };
  return {
    animation: ANIMATIONS[route.transition],
    ...(route.transition === 'own' && { cardStyleInterpolator: () => ({}) }),
    transitionSpec: { open: timing, close: timing },
    presentation: route.seeThrough ? 'transparentModal' : 'card',
    gestureEnabled: mayBeSwipedAway(route),
    cardStyle: { flex: 1, backgroundColor: route.seeThrough ? 'transparent' : '#FFFFFF' },
  };
}

/** The swipe from the edge closes without asking, so a guarded route goes without it. */
const mayBeSwipedAway = (route: AppRoute) =>
  Platform.OS === 'ios' && !route.seeThrough && route.transition === 'inFromRight' && !route.isGuarded;

/** Draws the open routes. */
export class AppNavigator extends Component<{ onReady?: () => void }> {
  private readonly subscriptions: Unsubscribe[] = [];

  override componentDidMount() {
    this.subscriptions.push(
      stack.addListener(() => {
        if (container.isReady()) container.dispatch(CommonActions.reset(navigationState()));
      }),
      appLife.listenToBack(() => void NavigatorUtils.maybePop()),
    );
  }

  override componentWillUnmount() {
    for (const stop of this.subscriptions.splice(0)) stop();
  }

  /** A swipe from the edge has closed a card without the stack knowing. */
  private readonly onStateChange = () => {
    const keys = new Set(container.getRootState()?.routes.map(it => it.key));
    const top = stack.top;
    if (top && keys.size < stack.routes.length && !keys.has(top.key)) stack.remove(top);
  };

  private readonly onReady = () => {
    container.dispatch(CommonActions.reset(navigationState()));
    this.props.onReady?.();
  };

  override render() {
    return (
      <NavigationContainer
        ref={container}
        initialState={navigationState()}
        onReady={this.onReady}
        onStateChange={this.onStateChange}
        documentTitle={{ enabled: false }}
        theme={{ ...DefaultTheme, colors: { ...DefaultTheme.colors, background: '#FFFFFF' } }}
      >
        <Stack.Navigator
          screenOptions={({ route }) => ({
            ...optionsOf(find(route.key)),
            headerShown: false,
            // In a browser a detached page loses its layout, and its lists their place.
            detachPreviousScreen: Platform.OS === 'web' ? false : undefined,
          })}
        >
          <Stack.Screen name={SCREEN}>{props => <RouteView {...props} />}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    );
  }
}

function find(key: string): AppRoute | undefined {
  const route = stack.routes.find(it => it.key === key);
  if (route) drawn.set(key, route);
  return route ?? drawn.get(key);
}

function RouteView(props: { route: { key: string }; navigation: StackNavigationProp<Screens> }) {
  // Sizes follow the window, so a page is drawn anew when it changes.
  useWindowDimensions();
  const { navigation } = props;
  const { key } = props.route;
  const route = find(key);

  useEffect(
    () => route?.addListener(() => navigation.setOptions({ gestureEnabled: mayBeSwipedAway(route) })),
    [route, navigation],
  );
  useEffect(() => () => void drawn.delete(key), [key]);

  if (!route) return null;
  return (
    <Surround value={{ route, scope: null, holder: null }}>
      <ErrorBoundary>{route.build()}</ErrorBoundary>
    </Surround>
  );
}
