import { useEffect, useState } from 'react';
import { StyleSheet, Text, type TextStyle, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { clamp } from '@/platform/clamp';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useReleaseSpeed } from '@/vesk_base/widgets/release_speed';

import { deskInput } from './desk_input';

/** The number of rows drawn above and below the chosen one. Rows further away would be behind the wheel. */
const REACH = 6;
/** A touch that moves no more than this many pixels is a tap. */
const TAP_SLOP = 5;
/** When released, the wheel rolls on as far as it would in this many seconds at the finger's speed. */
const RUN_OUT = 0.25;
const SETTLING = 250;

interface Shape {
  height: number;
  itemHeight: number;
  /** The wheel's diameter divided by its height. */
  diameterRatio?: number;
  squeeze?: number;
}

export type WheelRange = readonly [first: number, last: number];

interface Props extends Shape {
  /** What a screen reader calls the wheel. */
  name: string;
  initialIndex: number;
  /** The rows on offer. If a change excludes the chosen row, the wheel moves to the nearest one. */
  range: WheelRange;
  labelOf: (index: number) => string;
  onChange: (index: number) => void;
  textStyle: TextStyle;
}

/** One column of a picker. It always stops on a row, and reports each row that it passes. */
export function Wheel({ name, initialIndex, range, labelOf, onChange, textStyle, ...shape }: Props) {
  const { height, itemHeight, diameterRatio = 1.07, squeeze = 1 } = shape;
  const radius = (height * diameterRatio) / 2;
  const angle = ((itemHeight / height) * 2 * Math.asin(1 / diameterRatio)) / squeeze;
  const pitch = radius * angle;
  const [first, last] = range;

  const [passed, setPassed] = useState(initialIndex);
  const chosen = clamp(passed, first, last);
  /** The current row; a fraction while the wheel moves. */
  const position = useSharedValue(initialIndex);
  /** The position where the wheel will stop, or where the finger holds it. */
  const target = useSharedValue(initialIndex);
  /** The position at the start of a touch. */
  const start = useSharedValue(initialIndex);
  /** Where the touch has started. iOS may no longer report this when the touch ends. */
  const touched = useSharedValue(0);
  const isDragged = useSharedValue(false);
  const { noteMove, release } = useReleaseSpeed();

  const pass = (index: number) => {
    setPassed(index);
    onChange(index);
  };
  useAnimatedReaction(
    // In browsers, the first frame of an animation may be older than its start: the position then overshoots backwards.
    () => clamp(Math.round(position.get()), first, last),
    (index, before) => {
      if (before !== null && index !== before) scheduleOnRN(pass, index);
    },
  );

  const rollTo = (to: number, duration?: number) => {
    'worklet';
    // Reads `rest`, not `target`: outside of worklets, phones return a shared value's old value right after `set`.
    const rest = clamp(to, first, last);
    target.set(rest);
    position.set(
      withTiming(Math.round(rest), { duration: duration ?? SETTLING, easing: Easing.out(Easing.cubic) }),
    );
  };

  useEffect(() => {
    const before = target.get();
    const rest = clamp(before, first, last);
    if (rest === before) return;
    target.set(rest);
    position.set(rest);
  }, [first, last, target, position]);

  const drag = Gesture.Pan()
    // Activates before the sheet's own drag gesture, so that the finger turns the wheel but does not move the sheet.
    .activeOffsetY([-TAP_SLOP, TAP_SLOP])
    .onBegin(({ y }) => {
      cancelAnimation(position);
      start.set(position.get());
      target.set(position.get());
      touched.set(y);
      isDragged.set(false);
    })
    .onStart(() => isDragged.set(true))
    .onUpdate(({ translationY }) => {
      noteMove();
      const place = clamp(start.get() - translationY / pitch, first, last);
      position.set(place);
      target.set(place);
    })
    .onFinalize(({ velocityY }) => {
      if (!isDragged.get()) {
        const fromCentre = clamp((touched.get() - height / 2) / radius, -1, 1);
        rollTo(Math.round(position.get()) + Math.round(Math.asin(fromCentre) / angle));
        return;
      }
      const distance = (release(velocityY) * RUN_OUT) / pitch;
      // The easing curve starts at three times its average speed, so this duration continues at the finger's speed.
      rollTo(position.get() - distance, Math.abs(distance) < 1 ? SETTLING : RUN_OUT * 3000);
    });

  const turn = (items: number) => rollTo(target.get() + items);

  return (
    <GestureDetector gesture={drag}>
      <View
        accessible
        accessibilityRole="adjustable"
        aria-label={name}
        aria-valuenow={chosen}
        aria-valuetext={labelOf(chosen)}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={event => turn(event.nativeEvent.actionName === 'increment' ? 1 : -1)}
        style={[styles.wheel, { height }]}
        {...deskInput(turn)}
      >
        <View style={[styles.mark, { top: (height - itemHeight) / 2, height: itemHeight }]} />
        {Array.from({ length: 2 * REACH + 1 }, (_, slot) => chosen - REACH + slot)
          .filter(index => index >= first && index <= last)
          .map(index => (
            <Slot
              key={index}
              text={labelOf(index)}
              textStyle={textStyle}
              turned={{ index, position, angle, radius }}
              style={{ top: (height - itemHeight) / 2, height: itemHeight }}
            />
          ))}
      </View>
    </GestureDetector>
  );
}

interface SlotProps {
  text: string;
  textStyle: TextStyle;
  style: { top: number; height: number };
  turned: { index: number; position: SharedValue<number>; angle: number; radius: number };
}

function Slot({ text, textStyle, style, turned: { index, position, angle, radius } }: SlotProps) {
  const place = useAnimatedStyle(() => {
    const distance = index - position.get();
    const turn = clamp(distance * angle, -Math.PI / 2, Math.PI / 2);
    return {
      opacity: Math.abs(distance) < 0.5 ? 1 : 0.45,
      transform: [{ translateY: radius * Math.sin(turn) }, { scaleY: Math.cos(turn) }],
    };
  });
  return (
    <Animated.View style={[styles.slot, style, place]}>
      <Text numberOfLines={1} style={textStyle}>
        {text}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  wheel: { flex: 1, overflow: 'hidden', backgroundColor: AppColors.white, userSelect: 'none' },
  mark: { position: 'absolute', left: 9, right: 9, borderRadius: 8, backgroundColor: '#7676801F' },
  slot: { position: 'absolute', left: 0, right: 0, justifyContent: 'center' },
});
