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
import { lookAgain } from '@/exposure/exposure_detector_controller';
import { appLife } from '@/platform/app/app_life';
import { Emitter } from '@/platform/emitter';
import { keyboard } from '@/platform/input/keyboard';
import { ErrorBoundary } from '@/platform/view/error_boundary';
import { FarPageContext } from '@/platform/view/far_page';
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

/** Routes by key, for as long as something of them is on the screen: a closed one still slides out. */
const drawn = new Map<string, AppRoute>();

/** The routes that have finished coming in. */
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
    // The navigator's own fade dims what lies beneath, which shows as a grey flash between two light pages.
    ...(route.transition === 'fadeIn' && { cardOverlayEnabled: false }),
    transitionSpec: { open: timing, close: timing },
    presentation: route.seeThrough ? 'transparentModal' : 'card',
    gestureEnabled: mayBeSwipedAway(route),
    // Only from the very edge: the pictures and tabs of a page are swiped too.
    gestureResponseDistance: 20,
    cardStyle: { flex: 1, backgroundColor: route.seeThrough ? 'transparent' : '#FFFFFF' },
  };
}

/** The swipe from the edge closes without asking, so a route whose guards want to be asked goes without it. */
const mayBeSwipedAway = (route: AppRoute) =>
  Platform.OS === 'ios' && !route.seeThrough && route.transition === 'inFromRight' && route.mayBeSwipedAway;

/** A swipe from the edge has closed a card without the stack knowing. */
function onStateChange(state: NavigationState | undefined) {
  const keys = new Set(state?.routes.map(it => it.key));
  for (const route of stack.routes) if (!keys.has(route.key)) stack.remove(route);
}

type BuildErrorView = (retry: () => void) => ReactNode;

/** Draws the open routes. A page that cannot be drawn gives way to the view that `buildErrorView` makes. */
export function AppNavigator({ buildErrorView }: { buildErrorView?: BuildErrorView }) {
  // After a quick second start Android draws the app anew before it takes the old view away.
  const [container] = useState(createNavigationContainerRef);
  // The container listens to the back key too, in an effect of its own; who comes later is asked first.
  useEffect(() => {
    const draw = () => {
      if (container.isReady()) container.dispatch(CommonActions.reset(navigationState()));
    };
    draw();
    const subscriptions = [
      stack.addListener(draw),
      stack.addListener(lookAgain),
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
            // In a browser a detached page loses its layout, and its lists their place.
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
  // Sizes follow the window, so a page is drawn anew when it changes.
  useWindowDimensions();
  const { navigation } = props;
  const { key } = props.route;
  const route = find(key);

  useEffect(() => {
    if (!route) return;
    const update = () => navigation.setOptions({ gestureEnabled: mayBeSwipedAway(route) });
    // The guards that a page opens with have come before this effect.
    if (route.isGuarded) update();
    return route.addListener(update);
  }, [route, navigation]);
  useEffect(
    () =>
      navigation.addListener('transitionEnd', ({ data }) => {
        if (!route || data.closing) return;
        arrived.add(route);
        arrivals.emit(route);
        // On phones its views stood beside the screen until now, as far as JavaScript could measure.
        lookAgain();
      }),
    [route, navigation],
  );
  useEffect(() => () => void drawn.delete(key), [key]);

  // Nobody sees what lies on a covered page.
  const isShown = useCallback(() => !!route && !stack.isCovered(route), [route]);
  const scope = useScope(route);
  const isFar = useSelector(stack, it => !!route && it.isFar(route));

  if (!route) return null;
  return (
    <Surround route={route} scope={scope} holder={null}>
      <FarPageContext value={isFar}>
        <Reachable route={route}>
          <ErrorBoundary buildErrorView={props.buildErrorView}>
            <ExposureArea isShown={isShown}>
              <Built route={route} />
            </ExposureArea>
          </ErrorBoundary>
        </Reachable>
      </FarPageContext>
    </Surround>
  );
}

/** What the views of a route that is drawn ahead wait for before they start. Other routes need none. */
function useScope(route: AppRoute | undefined) {
  const [scope] = useState(() => (route === stack.ahead ? new LifecycleScope(null) : null));
  const hasOpened = useSelector(stack, () => !!scope && stack.isOpen(route!));
  useLayoutEffect(() => {
    if (hasOpened && !scope?.isAlive) scope?.start();
  }, [scope, hasOpened]);
  return scope;
}

/** Builds the page inside of its error boundary. */
const Built = ({ route }: { route: AppRoute }) => (route.build ? route.build() : <WidgetNotFound />);

/** An iPhone's screen reader stays with what is covered now until it is led on. A field with the keyboard has it already. */
function readFrom(view: View) {
  if (Platform.OS === 'ios' && !keyboard.height) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

/**
 * Keeps the browser's focus, and with it the keyboard, out of all routes but the top one, and spares it the painting
 * of those that nobody sees. On phones the navigator does both.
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
    // Waking a page restyles and repaints all of it. One that was drawn ahead shows first, as it has been painted.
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
      // On a busy phone a page can still be touched when the next one is open, but not drawn yet.
      onStartShouldSetResponderCapture={() => route !== stack.top}
      // What Android's back key does, and the only way out of some layers for those who do not see them.
      onAccessibilityEscape={() => void NavigatorUtils.maybePop(route)}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  route: { flex: 1 },
  // Unlike `visibility`, a clip is not handed down, so no style inside is worked out anew.
  hidden: { clipPath: 'inset(50%)' } as ViewStyle,
  // On Android gestures look through a view without a colour (GestureHandlerOrchestrator.kt): a swipe beside the comments
  // would turn the films beneath. Nobody sees this one.
  cover: Platform.OS === 'android' ? { backgroundColor: '#00000001' } : {},
});
