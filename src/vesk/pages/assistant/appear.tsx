import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const DURATION = 350;

/**
 * Fades its content in. Meanwhile that takes no touches: the second tap of a quick pair would press whatever has
 * just come to lie under the finger.
 */
export function Appear({ children }: { children: ReactNode }) {
  const opacity = useSharedValue(0);
  const [isThere, setThere] = useState(false);
  useEffect(() => {
    opacity.set(withTiming(1, { duration: DURATION }));
    const timer = setTimeout(() => setThere(true), DURATION);
    return () => clearTimeout(timer);
  }, [opacity]);
  const faded = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View style={faded}>
      <View style={!isThere && styles.untouchable}>{children}</View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
