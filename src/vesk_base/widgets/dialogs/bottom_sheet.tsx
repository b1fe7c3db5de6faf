import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { clamp } from '@/platform/clamp';
import { swallowClick } from '@/platform/input/swallow_click';
import { screen } from '@/platform/screen';
import { NavigatorUtils } from '../../router/navigator_utils';
import { useReleaseSpeed } from '../release_speed';
import { useRoute } from '../scope';
import { Barrier, openPopup, type PopupFrameProps } from './popups';

const IN = { duration: 250, easing: Easing.bezier(0, 0, 0.2, 1) };
const OUT = { ...IN, duration: 200 };

/** In pixels per second. */
const FLING = 700;

/** Whether the sheet closes at the release. `shown` is its visible share, and a positive `speed` is downwards. */
const isThrownOut = (shown: number, speed: number) => {
  'worklet';
  return speed > FLING || shown < 0.5;
};

/**
 * Shows a sheet that slides up from the bottom edge, and that the user can drag down. Resolves with the result of
 * `close`. Content that can be higher than the screen needs its own scroll view with a `listGesture()` that disallows
 * interruption. Otherwise scrolling would also drag the sheet.
 */
export const showModalBottomSheet = <T = unknown,>(build: (close: (result?: T) => void) => ReactNode) =>
  openPopup('sheet', build, {}, { transition: 'own', transitionDuration: IN.duration }, DraggableFrame);

function DraggableFrame({ barrierColor, onBarrierPress, children }: PopupFrameProps) {
  const route = useRoute();
  const shown = useSharedValue(0);
  const height = useSharedValue(0);
  const isClosing = useSharedValue(false);
  const { noteMove, release } = useReleaseSpeed();

  useEffect(() => {
    void route.closed.then(() => {
      isClosing.set(true);
      shown.set(withTiming(0, OUT));
    });
  }, [route, shown, isClosing]);

  const letGo = (isOut: boolean) => {
    swallowClick();
    if (isOut) NavigatorUtils.removeRoute(route);
  };
  const drag = Gesture.Pan()
    .activeOffsetY([-10, 10])
    .onChange(({ changeY }) => {
      noteMove();
      if (!isClosing.get()) shown.set(clamp(shown.get() - changeY / height.get(), 0, 1));
    })
    .onEnd(({ velocityY }) => {
      const isOut = isThrownOut(shown.get(), release(velocityY));
      if (!isOut && !isClosing.get()) shown.set(withTiming(1, IN));
      scheduleOnRN(letGo, isOut);
    });

  const below = screen.height;
  const dimmed = useAnimatedStyle(() => ({ opacity: shown.get() }));
  const moved = useAnimatedStyle(() => ({
    transform: [{ translateY: height.get() ? height.get() * (1 - shown.get()) : below }],
  }));

  return (
    <GestureHandlerRootView style={styles.frame}>
      <Animated.View style={[StyleSheet.absoluteFill, dimmed]}>
        <Barrier color={barrierColor} onPress={onBarrierPress} />
      </Animated.View>
      <GestureDetector gesture={drag}>
        <Animated.View
          style={moved}
          onLayout={event => {
            if (!height.get()) shown.set(withTiming(1, IN));
            height.set(event.nativeEvent.layout.height);
          }}
        >
          <View role="dialog" aria-modal>
            {children}
          </View>
        </Animated.View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1, justifyContent: 'flex-end' } });
