/*
 * Slides its children up over a dimmed barrier as soon as it is mounted. One value from 0 to 1
 * drives the movement, and a tap on the barrier removes the route.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';

import { screen } from '@/platform/screen';

import { NavigatorUtils } from '../../router/navigator_utils';
import { useRoute } from '../scope';
import { Barrier } from './popups';

/** A panel that slides up from the bottom edge over the dimmed page, for use with `floatWidget`. */
export function DrawerContainer({ children, duration = 500 }: { children: ReactNode; duration?: number }) {
  const route = useRoute();
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // Starts from the current value, so a changed `duration` continues the slide instead of
    // repeating it.
    const animation = Animated.timing(progress, {
      toValue: 1,
      duration,
      useNativeDriver: Platform.OS !== 'web',
    });
    animation.start();
    return () => animation.stop();
  }, [progress, duration]);

  // On a screen 800 high, a progress of 0.25 puts the panel 600 below its final place.
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [screen.height, 0] });
  return (
    <View style={styles.layer}>
      <Barrier color="#0000004D" onPress={() => NavigatorUtils.removeRoute(route)} />
      <Animated.View style={[styles.panel, { transform: [{ translateY }] }]}>{children}</Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, alignSelf: 'stretch', justifyContent: 'flex-end' },
  panel: { alignItems: 'center', pointerEvents: 'box-none' },
});
