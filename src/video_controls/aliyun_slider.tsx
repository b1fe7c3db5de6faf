/*
 * Draws a seek bar from three line pieces and a draggable thumb. Values come in on the scale of 0
 * to `max`, are divided by `max` for layout and gestures, and multiplied back for the callbacks. A
 * drag sums up the finger's movement in a ref and reports it; the thumb follows once the parent
 * passes the new `value`. Keys and screen readers take the same path through `changeTo`.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { clamp } from '@/platform/clamp';

import { barInput } from './bar_input';
import { sliderLayout, THUMB, TOUCH, travel } from './slider_layout';
import { useBarPan } from './use_bar_pan';

interface Props {
  /** Like all values here, from 0 to `max`. */
  value: number;
  bufferValue: number;
  /**
   * Has to be above 0, since `value` and `bufferValue` are divided by it.
   */
  max: number;
  /** Without it the slider is read-only. */
  onChanged?: (value: number) => void;
  /**
   * Gets the value from before the drag.
   */
  onChangeStart?: (value: number) => void;
  /**
   * Gets the drag's last position, limited to the bar. Keys and screen readers call only
   * `onChanged`.
   */
  onChangeEnd?: (value: number) => void;
  activeColor: string;
  thumbColor: string;
  bufferColor: string;
  style?: ViewStyle;
}

const limit = (value: number) => clamp(value, 0, 1);

/** The seek bar of a player. It is controlled: the thumb moves only with `value`. */
export function AliyunSlider({ max, onChanged, onChangeStart, onChangeEnd, style, ...props }: Props) {
  const value = props.value / max;
  // Stays 0 until the first `onLayout`.
  const [width, setWidth] = useState(0);
  const { thumb, remaining, buffered, played } = sliderLayout(width, value, props.bufferValue / max);
  /** Position of the finger, from 0 to 1, or beyond these if the finger has left the bar. */
  const dragged = useRef(0);

  const changeTo = (to: number) => {
    // Skips reports that change nothing: with `max` and `value` both 200, a finger moving on past
    // the end gives 1 * 200 again.
    if (to * max !== props.value) onChanged?.(to * max);
  };

  const drag = useBarPan({
    isEnabled: !!onChanged,
    // Starts from the current value, not from the touched point, so grabbing the thumb off its
    // centre does not make it jump.
    onStart() {
      onChangeStart?.(props.value);
      dragged.current = value;
    },
    // The sum itself is not limited, which keeps thumb and finger together. From 0.9, a move of
    // 0.3 gives 1.2 and reports 1; going back by 0.1 gives 1.1, still 1.
    onMove(_, distance) {
      dragged.current += distance / travel(width);
      changeTo(limit(dragged.current));
    },
    onEnd: () => onChangeEnd?.(limit(dragged.current) * max),
  });

  // Without `onChanged` the spread adds nothing, so a read-only slider is not announced as
  // adjustable and takes no keys.
  return (
    <View
      {...(onChanged && barInput('播放进度', value, changeTo))}
      style={[styles.slider, style]}
      onLayout={event => setWidth(event.nativeEvent.layout.width)}
    >
      <Bar {...remaining} color="#78788033" />
      <Bar {...buffered} color={props.bufferColor} />
      <Bar {...played} color={props.activeColor} />
      <GestureDetector gesture={drag}>
        <View style={[styles.touch, { left: thumb - TOUCH }]}>
          <View style={[styles.thumb, { backgroundColor: props.thumbColor }]} />
        </View>
      </GestureDetector>
    </View>
  );
}

/**
 * An empty or reversed range, such as 40 to 40, draws nothing.
 */
const Bar = ({ from, to, color }: { from: number; to: number; color: string }) =>
  to > from && <View style={[styles.bar, { left: from, width: to - from, backgroundColor: color }]} />;

/**
 * A line of height 2 at `top` 21 is centred in a height of 44; change these numbers together.
 */
const styles = StyleSheet.create({
  slider: { width: 176, height: 44, userSelect: 'none' },
  bar: { position: 'absolute', top: 21, height: 2, borderRadius: 1, pointerEvents: 'none' },
  touch: {
    position: 'absolute',
    width: 2 * TOUCH,
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
  },
  thumb: {
    width: 2 * THUMB,
    height: 2 * THUMB,
    borderRadius: THUMB,
    boxShadow: '0 3px 8px #00000026, 0 1px 1px #00000029, 0 3px 1px #0000001A',
  },
});
