import { useEffect, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedProps,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle, LinearGradient, Path, Stop } from 'react-native-svg';

import { clamp } from '@/platform/clamp';
import { AppColors } from '@/vesk_base/res/app_colors';

import { checkboxShape, SIZE } from './checkbox_shape';

const DURATION = 200;
/** Extra space around the box, since the ring grows beyond it during the animation. */
const BLEED = 4;
const CANVAS = SIZE + 2 * BLEED;

const Disc = Animated.createAnimatedComponent(Circle);
const Mark = Animated.createAnimatedComponent(Path);

/** An animated round check box. It does not react to touches: the row or card around it does. */
export function CircleCheckbox({ value }: { value: boolean }) {
  const id = useId().replace(/\W/g, '');
  const paint = `url(#${id})`;
  // 1 when the box is ticked. A newly mounted box starts without an animation.
  const progress = useSharedValue(Number(value));
  useEffect(
    () => progress.set(withTiming(Number(value), { duration: DURATION, easing: Easing.linear })),
    [progress, value],
  );
  // The first frame of an animation may yield a value below 0.
  const shape = useDerivedValue(() => checkboxShape(clamp(progress.get(), 0, 1)));
  const disc = useAnimatedProps(() => {
    const { radius, ring } = shape.get();
    return { r: radius, strokeWidth: ring, fillOpacity: ring ? 0 : 1 };
  });
  const mark = useAnimatedProps(() => ({ d: `M${shape.get().mark.join('L') || '0,0'}` }));
  return (
    <View style={styles.box}>
      <View style={styles.canvas}>
        <Svg width={CANVAS} height={CANVAS} viewBox={`${-BLEED} ${-BLEED} ${CANVAS} ${CANVAS}`}>
          <LinearGradient id={id} x1={0} y1={0} x2={1} y2={1}>
            <Stop offset={0} stopColor="#3EC7F3" />
            <Stop offset={1} stopColor="#01E9AA" />
          </LinearGradient>
          <Disc cx={SIZE / 2} cy={SIZE / 2} fill={paint} stroke={paint} animatedProps={disc} />
          <Mark fill="none" stroke={AppColors.white} strokeWidth={2} animatedProps={mark} />
        </Svg>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: SIZE, height: SIZE, pointerEvents: 'none' },
  canvas: { position: 'absolute', left: -BLEED, top: -BLEED },
});
