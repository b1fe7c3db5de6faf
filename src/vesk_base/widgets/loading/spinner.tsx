import { useEffect, useState } from 'react';
import { Animated, Platform, View } from 'react-native';

const MARKS = 12;

interface SpinnerProps {
  size: number;
  color: string;
  /** Lines as on iOS, or dots. */
  mark?: 'spoke' | 'dot';
  /** Milliseconds for one rotation. */
  turn?: number;
}

/** A loading indicator that rotates in steps. */
export function Spinner({ size, color, mark = 'spoke', turn = 1000 }: SpinnerProps) {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const animation = Animated.loop(
      Animated.timing(progress, {
        toValue: 1,
        duration: turn,
        easing: time => Math.floor(time * MARKS) / MARKS,
        useNativeDriver: Platform.OS !== 'web',
      }),
    );
    animation.start();
    return () => animation.stop();
  }, [progress, turn]);

  const rotate = progress.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  const thickness = size * (mark === 'spoke' ? 0.09 : 0.14);
  return (
    <Animated.View testID="spinner" style={{ width: size, height: size, transform: [{ rotate }] }}>
      {Array.from({ length: MARKS }, (_, index) => (
        <View
          key={index}
          style={{
            position: 'absolute',
            left: (size - thickness) / 2,
            width: thickness,
            height: size,
            transform: [{ rotate: `${(index * 360) / MARKS}deg` }],
          }}
        >
          <View
            style={{
              height: mark === 'spoke' ? size * 0.27 : thickness,
              borderRadius: thickness / 2,
              backgroundColor: color,
              opacity: 0.15 + (0.85 * (index + 1)) / MARKS,
            }}
          />
        </View>
      ))}
    </Animated.View>
  );
}
