import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const DURATION = 300;

interface Props {
  isOpen: boolean;
  height: number;
  /** The edge of the page to which the content slides out. */
  towards: 'top' | 'bottom';
  children: ReactNode;
}

/** A bar that collapses. While it is collapsed, its content is unmounted, so that a screen reader cannot reach it. */
export function Fold({ isOpen, height, towards, children }: Props) {
  const share = useSharedValue(Number(isOpen));
  const [wasOpen, setWasOpen] = useState(isOpen);
  useEffect(() => {
    share.set(withTiming(Number(isOpen), { duration: DURATION }));
    const timer = setTimeout(() => setWasOpen(isOpen), isOpen ? 0 : DURATION);
    return () => clearTimeout(timer);
  }, [isOpen, share]);
  const room = useAnimatedStyle(() => ({ height: height * share.get() }));
  return (
    <Animated.View
      style={[styles.frame, towards === 'top' && styles.upwards, !isOpen && styles.leaving, room]}
    >
      {(isOpen || wasOpen) && <View style={{ height }}>{children}</View>}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  upwards: { justifyContent: 'flex-end' },
  leaving: { pointerEvents: 'none' },
});
