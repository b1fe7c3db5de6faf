import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';

const TIME = 300;

/** A panel below the input row. It takes the keyboard's place at once, and shrinks slowly when it is closed. */
export function ChatPanel({ height, children }: { height: number; children: ReactNode }) {
  const [shown] = useState(() => new Animated.Value(height));
  useEffect(() => {
    const move = Animated.timing(shown, {
      toValue: height,
      duration: TIME,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: false,
    });
    move.start();
    return () => move.stop();
  }, [shown, height]);
  return <Animated.View style={[styles.panel, { height: shown }]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({ panel: { overflow: 'hidden' } });
