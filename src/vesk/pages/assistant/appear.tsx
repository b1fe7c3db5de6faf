import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const DURATION = 350;

/**
 * Ignores touches while its content appears. Otherwise the second tap of a double tap would press the button that has
 * just appeared under the finger.
 */
export function Arriving({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const [isThere, setThere] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setThere(true), DURATION);
    return () => clearTimeout(timer);
  }, []);
  return <View style={[style, !isThere && styles.untouchable]}>{children}</View>;
}

/** Fades its content in. */
export function Appear({ children }: { children: ReactNode }) {
  const opacity = useSharedValue(0);
  useEffect(() => opacity.set(withTiming(1, { duration: DURATION })), [opacity]);
  const faded = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View style={faded}>
      <Arriving>{children}</Arriving>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
