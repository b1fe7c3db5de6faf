import {
  CommonActions,
  createNavigationContainerRef,
  DefaultTheme,
  NavigationContainer,
  type NavigationState,
} from '@react-navigation/native';
import {
  createStackNavigator,
  type StackAnimationName,
  type StackNavigationOptions,
  type StackNavigationProp,
} from '@react-navigation/stack';
import { type ReactNode, useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import {
  AccessibilityInfo,
  Easing,
  Platform,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';

import { ExposureArea } from '@/exposure/exposure_area';
import { measureAgain } from '@/exposure/exposure_detector_controller';
import { appLife } from '@/platform/app/app_life';
import { Emitter } from '@/platform/emitter';
import { keyboard } from '@/platform/input/keyboard';
import { DeepPageContext } from '@/platform/view/deep_page';
import { ErrorBoundary } from '@/platform/view/error_boundary';
import { afterPaint } from '@/platform/view/frame';
import { StatusBarArea } from '@/platform/view/status_bar';

import { VeskApplication } from '../vesk_application';
import { useSelector } from '../widgets/provider_widget';
import { LifecycleScope, Surround } from '../widgets/scope';
import type { AppRoute, RouteTransition } from './app_route';
import { NavigatorUtils } from './navigator_utils';
import { WidgetNotFound } from './widget_not_found';

const SCREEN = 'route';

type Screens = { [SCREEN]: undefined };

const Stack = createStackNavigator<Screens>();
const stack = VeskApplication.routeObserver;

/** Mounted routes by key. Includes closed ones until their closing animation has ended. */
const drawn = new Map<string, AppRoute>();

/** Routes whose opening animation has ended. */
const arrived = new WeakSet<AppRoute>();
const arrivals = new Emitter<AppRoute>();

function isOutOfSight(route: AppRoute) {
  const above = stack.isOpen(route) ? stack.routes.slice(stack.routes.indexOf(route) + 1) : [];
  return above.some(it => !it.seeThrough && arrived.has(it));
}

const routesToDraw = () => (stack.ahead ? [stack.ahead, ...stack.routes] : stack.routes);

function navigationState() {
  const routes = routesToDraw().map(({ key }) => ({ key, name: SCREEN }));
  return { index: routes.length - 1, routes };
}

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
    // React Navigation's own fade darkens the page below, which looks like a grey flash between two light pages.
    ...(route.transition === 'fadeIn' && { cardOverlayEnabled: false }),
    transitionSpec: { open: timing, close: timing },
    presentation: route.seeThrough ? 'transparentModal' : 'card',
    gestureEnabled: mayBeSwipedAway(route),
    // A narrow area at the screen's edge, since pictures and tabs within a page are swiped too.
    gestureResponseDistance: 20,
    cardStyle: { flex: 1, backgroundColor: route.seeThrough ? 'transparent' : '#FFFFFF' },
  };
}

/** The iOS swipe-back gesture closes a route without asking its back guards, so guards can switch it off. */
const mayBeSwipedAway = (route: AppRoute) =>
  Platform.OS === 'ios' && !route.seeThrough && route.transition === 'inFromRight' && route.mayBeSwipedAway;

/** The iOS swipe-back gesture closes a route in React Navigation only: remove it from our stack too. */
function onStateChange(state: NavigationState | undefined) {
  const keys = new Set(state?.routes.map(it => it.key));
  for (const route of stack.routes) if (!keys.has(route.key)) stack.remove(route);
}

type BuildErrorView = (retry: () => void) => ReactNode;

/** Renders the open routes. A page that throws while rendering is replaced by the view from `buildErrorView`. */
export function AppNavigator({ buildErrorView }: { buildErrorView?: BuildErrorView }) {
  // One ref for each instance: after a quick restart, Android mounts a second one before it unmounts the first.
  const [container] = useState(createNavigationContainerRef);
  // NavigationContainer listens to the back key too. The latest listener is called first: this one, since React runs a
  // child's effects before those of its parent.
  useEffect(() => {
    const draw = () => {
      if (container.isReady()) container.dispatch(CommonActions.reset(navigationState()));
    };
    draw();
    const subscriptions = [
      stack.addListener(draw),
      stack.addListener(measureAgain),
      appLife.listenToBack(() => void NavigatorUtils.maybePop()),
    ];
    return () => subscriptions.forEach(stop => stop());
  }, [container]);

  return (
    <NavigationContainer
      ref={container}
      initialState={navigationState()}
      onStateChange={onStateChange}
      documentTitle={{ enabled: false }}
      theme={{ ...DefaultTheme, colors: { ...DefaultTheme.colors, background: '#FFFFFF' } }}
    >
      <StatusBarArea>
        <Stack.Navigator
          screenOptions={({ route }) => ({
            ...optionsOf(find(route.key)),
            headerShown: false,
            // In a browser, detaching a covered page would lose its layout and the scroll positions of its lists.
            detachPreviousScreen: Platform.OS === 'web' ? false : undefined,
          })}
        >
          <Stack.Screen name={SCREEN}>
            {props => <RouteView {...props} buildErrorView={buildErrorView} />}
          </Stack.Screen>
        </Stack.Navigator>
      </StatusBarArea>
    </NavigationContainer>
  );
}

function find(key: string): AppRoute | undefined {
  const route = routesToDraw().find(it => it.key === key);
  if (route) drawn.set(key, route);
  return route ?? drawn.get(key);
}

interface RouteViewProps {
  route: { key: string };
  navigation: StackNavigationProp<Screens>;
  buildErrorView?: BuildErrorView;
}

function RouteView(props: RouteViewProps) {
  // All sizes depend on the window's size, so re-render when it changes.
  useWindowDimensions();
  const { navigation } = props;
  const { key } = props.route;
  const route = find(key);

  useEffect(() => {
    if (!route) return;
    const update = () => navigation.setOptions({ gestureEnabled: mayBeSwipedAway(route) });
    // The page may have added guards while mounting, before this listener existed.
    if (route.isGuarded) update();
    return route.addListener(update);
  }, [route, navigation]);
  useEffect(
    () =>
      navigation.addListener('transitionEnd', ({ data }) => {
        if (!route || data.closing) return;
        arrived.add(route);
        arrivals.emit(route);
        // Measure impressions again: on phones, a page that slides in is measured as off-screen until now.
        measureAgain();
      }),
    [route, navigation],
  );
  useEffect(() => () => void drawn.delete(key), [key]);

  // Views on a covered page don't count as seen.
  const isShown = useCallback(() => !!route && !stack.isCovered(route), [route]);
  const scope = useScope(route);
  const isFar = useSelector(stack, it => !!route && it.isDeep(route));

  if (!route) return null;
  return (
    <Surround route={route} scope={scope} holder={null}>
      <DeepPageContext value={isFar}>
        <Reachable route={route}>
          <ErrorBoundary buildErrorView={props.buildErrorView}>
            <ExposureArea isShown={isShown}>
              <Built route={route} />
            </ExposureArea>
          </ErrorBoundary>
        </Reachable>
      </DeepPageContext>
    </Surround>
  );
}

/** Holds back the lifecycle of a pre-rendered route's views until the route opens. Null for other routes. */
function useScope(route: AppRoute | undefined) {
  const [scope] = useState(() => (route === stack.ahead ? new LifecycleScope(null) : null));
  const hasOpened = useSelector(stack, () => !!scope && stack.isOpen(route!));
  useLayoutEffect(() => {
    if (hasOpened && !scope?.isAlive) scope?.start();
  }, [scope, hasOpened]);
  return scope;
}

/** A component of its own, so that the error boundary around it catches errors of `build`. */
const Built = ({ route }: { route: AppRoute }) => (route.build ? route.build() : <WidgetNotFound />);

/**
 * Moves VoiceOver to a new page, since it would stay on the covered one. Does nothing while the keyboard is open:
 * VoiceOver is then on the text field.
 */
function readFrom(view: View) {
  if (Platform.OS === 'ios' && !keyboard.height) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

/**
 * In a browser, lets only the top route take focus and keyboard input, and skips painting hidden routes. On phones
 * React Navigation does both.
 */
function Reachable({ route, children }: { route: AppRoute; children: ReactNode }) {
  const view = useRef<View>(null);
  const [isHidden, setHidden] = useState(false);
  useEffect(() => {
    const update = () => {
      if (view.current) (view.current as { inert?: boolean }).inert = route !== stack.top;
      setHidden(Platform.OS === 'web' && isOutOfSight(route));
    };
    update();
    // `update` makes the browser restyle and repaint the whole page. A pre-rendered page opens faster without that, so
    // it is updated only after it has appeared.
    let isAhead = route === stack.ahead;
    const follow = () => {
      if (isAhead) afterPaint(update);
      else update();
      isAhead = route === stack.ahead;
    };
    const arrive = (arrived: AppRoute) => {
      update();
      if (arrived === route && view.current) readFrom(view.current);
    };
    const subscriptions = [stack.addListener(follow), arrivals.listen(arrive)];
    return () => subscriptions.forEach(stop => stop());
  }, [route]);
  return (
    <View
      ref={view}
      testID="route"
      style={[styles.route, isHidden && styles.hidden, route.seeThrough && styles.cover]}
      // Refuses touches on a covered page: on a slow phone, it stays visible until the next page has been rendered.
      onStartShouldSetResponderCapture={() => route !== stack.top}
      // VoiceOver's escape gesture works like Android's back key. Some overlays have no other way out for its users.
      onAccessibilityEscape={() => void NavigatorUtils.maybePop(route)}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  route: { flex: 1 },
  // Faster than `visibility`, which is inherited: the browser would recalculate the styles of all views inside.
  hidden: { clipPath: 'inset(50%)' } as ViewStyle,
  // Workaround for react-native-gesture-handler on Android: gestures pass through views without a background colour
  // (GestureHandlerOrchestrator.kt), so a swipe beside the comments would scroll the videos beneath.
  cover: Platform.OS === 'android' ? { backgroundColor: '#00000001' } : {},
});
