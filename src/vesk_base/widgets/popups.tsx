/*
 * Both kinds of popup go through one function that pushes a see-through route and returns the
 * promise of its closing. The content gets a function that removes its own route with a result,
 * while a tap on the barrier only asks for a pop. The dialog's frame leaves the fade to the
 * route's transition; the sheet's frame animates itself from the progress of the stack card.
 */
import { useCardAnimation } from '@react-navigation/stack';
import type { ReactNode } from 'react';
import { Animated, Pressable, StyleSheet, View } from 'react-native';

import { screen } from '@/platform/screen';

import type { AppRoute } from '../router/app_route';
import { NavigatorUtils } from '../router/navigator_utils';

type Close<T> = (result?: T) => void;

interface PopupOptions {
  barrierColor?: string;
  /** Whether a tap beside it closes it. The user's step back does in any case, unless a `BackGuard` refuses. */
  barrierDismissible?: boolean;
}

/** Shows a view in the middle of the dimmed page. Completes with what it was closed with. */
export function showDialog<T = unknown>(build: (close: Close<T>) => ReactNode, options?: PopupOptions) {
  return open('dialog', build, options, { transition: 'fadeIn', transitionDuration: 150 }, CenterFrame);
}

/** Shows a view that slides up from the bottom edge of the dimmed page. */
export function showSheet<T = unknown>(build: (close: Close<T>) => ReactNode, options?: PopupOptions) {
  return open('sheet', build, options, { transition: 'own', transitionDuration: 250 }, BottomFrame);
}

function open<T>(
  name: string,
  build: (close: Close<T>) => ReactNode,
  { barrierColor = '#0000008A', barrierDismissible = true }: PopupOptions = {},
  transition: Pick<AppRoute, 'transition' | 'transitionDuration'>,
  Frame: typeof CenterFrame,
): Promise<T | null> {
  // `it` is the route being pushed, so both ways of closing name this popup and not simply
  // whichever is on top.
  const route = NavigatorUtils.pushRoute(
    name,
    it => (
      <Frame
        barrierColor={barrierColor}
        onBarrierPress={() => barrierDismissible && NavigatorUtils.maybePop(it)}
      >
        {build(result => NavigatorUtils.removeRoute(it, result))}
      </Frame>
    ),
    { kind: 'popup', seeThrough: true, ...transition },
  );
  // The cast checks nothing at runtime. `null` is part of the type, so callers have to handle a
  // popup that closes without a result.
  return route.closed as Promise<T | null>;
}

interface FrameProps {
  barrierColor: string;
  onBarrierPress: () => void;
  children: ReactNode;
}

/**
 * Fills its parent, so a frame has to render it before the content: later siblings lie above it
 * and receive their own taps.
 */
const Barrier = ({ color, onPress }: { color: string; onPress: () => void }) => (
  <Pressable
    accessibilityLabel="关闭"
    style={[StyleSheet.absoluteFill, { backgroundColor: color }]}
    onPress={onPress}
  />
);

const CenterFrame = ({ barrierColor, onBarrierPress, children }: FrameProps) => (
  <View style={styles.center}>
    <Barrier color={barrierColor} onPress={onBarrierPress} />
    {children}
  </View>
);

function BottomFrame({ barrierColor, onBarrierPress, children }: FrameProps) {
  const { progress } = useCardAnimation().current;
  // Starts a whole screen height down because the sheet's own height is not known here. On a
  // screen of 812, progress 0.5 puts it 406 below its final place.
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [screen.height, 0] });
  return (
    <View style={styles.bottom}>
      <Animated.View style={[StyleSheet.absoluteFill, { opacity: progress }]}>
        <Barrier color={barrierColor} onPress={onBarrierPress} />
      </Animated.View>
      <Animated.View style={{ transform: [{ translateY }] }}>{children}</Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  bottom: { flex: 1, justifyContent: 'flex-end' },
});
