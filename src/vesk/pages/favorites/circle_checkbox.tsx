import { useEffect, useId, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import Svg, { Circle, LinearGradient, Polyline, Stop } from 'react-native-svg';

import { AppColors } from '@/vesk_base/res/app_colors';

import { checkboxShape, SIZE } from './checkbox_shape';

const DURATION = 200;
/** The ring grows beyond the box while it closes. */
const BLEED = 4;
const CANVAS = SIZE + 2 * BLEED;

/** A ring that closes to a disc with a check mark. It is a picture only: the row or card around it takes the tap. */
export function CircleCheckbox({ value }: { value: boolean }) {
  const id = useId().replace(/\W/g, '');
  const { radius, ring, mark } = checkboxShape(useProgress(value));
  const paint = `url(#${id})`;
  return (
    <View style={styles.box}>
      <View style={styles.canvas}>
        <Svg width={CANVAS} height={CANVAS} viewBox={`${-BLEED} ${-BLEED} ${CANVAS} ${CANVAS}`}>
          <LinearGradient id={id} x1={0} y1={0} x2={1} y2={1}>
            <Stop offset={0} stopColor="#3EC7F3" />
            <Stop offset={1} stopColor="#01E9AA" />
          </LinearGradient>
          <Circle
            cx={SIZE / 2}
            cy={SIZE / 2}
            r={radius}
            fill={ring ? 'none' : paint}
            stroke={paint}
            strokeWidth={ring}
          />
          {mark.length > 0 && (
            <Polyline points={mark.join(' ')} fill="none" stroke={AppColors.white} strokeWidth={2} />
          )}
        </Svg>
      </View>
    </View>
  );
}

/** Runs from 0 to 1 when the box is ticked, and back. A box that has just come into sight is at rest. */
function useProgress(value: boolean) {
  const [progress, setProgress] = useState(Number(value));
  const [motion] = useState(() => new Animated.Value(progress));
  const [hasChanged, setHasChanged] = useState(false);
  if (!hasChanged && progress !== Number(value)) setHasChanged(true);
  useEffect(() => {
    if (!hasChanged) return;
    const listener = motion.addListener(it => setProgress(it.value));
    Animated.timing(motion, {
      toValue: Number(value),
      duration: DURATION,
      easing: Easing.linear,
      useNativeDriver: false,
    }).start();
    return () => {
      motion.stopAnimation();
      motion.removeListener(listener);
    };
  }, [motion, value, hasChanged]);
  return progress;
}

const styles = StyleSheet.create({
  box: { width: SIZE, height: SIZE, pointerEvents: 'none' },
  canvas: { position: 'absolute', left: -BLEED, top: -BLEED },
});
