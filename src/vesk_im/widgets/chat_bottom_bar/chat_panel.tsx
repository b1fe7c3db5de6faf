import { type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const TIME = 300;

/** A panel below the input row. Opens without an animation to replace the keyboard, and closes with one. */
export function ChatPanel({ height, children }: { height: number; children: ReactNode }) {
  const shown = useSharedValue(height);
  useEffect(
    () => shown.set(withTiming(height, { duration: TIME, easing: Easing.inOut(Easing.ease) })),
    [shown, height],
  );
  const room = useAnimatedStyle(() => ({ height: shown.get() }));
  return <Animated.View style={[styles.panel, room]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({ panel: { overflow: 'hidden' } });
