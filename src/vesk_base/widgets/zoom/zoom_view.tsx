import { type ReactNode, useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { clamp } from '@/platform/clamp';
import { listenToWheel } from '@/platform/input/wheel';
import type { WheelTurn } from '@/platform/input/wheel_types';

import { doubleTaps } from '../../router/double_taps';
import { PagerContext } from '../pager/pager_context';
import { confined, FITTED, fittingShare, reach, type Size, type Zoom, zoomedAt } from './zoom_motion';

interface Props {
  /** The original size of the content, which is fitted into the view. If null, zooming is disabled. */
  contentSize: Size | null;
  /**
   * The scale's limits, relative to `contentSize`. The fitted size is always allowed, and by default four times that
   * size.
   */
  minScale?: number;
  maxScale?: number;
  onTap?: () => void;
  /** Called while one finger pulls the content down, unless it is enlarged. `by` is the distance in pixels. */
  onPullDown?: (by: number) => void;
  children: ReactNode;
}

const DOUBLE_TAP_SCALE = 2.5;
const TAP_SLOP = 10;
/** The movement of the wheel, in pixels, that doubles the scale. */
const WHEEL_OCTAVE = 300;

/** Zooms with two fingers, a double tap or the wheel. Swiping beyond the content's edge moves a `Pager` around it. */
export function ZoomView({ contentSize, minScale, maxScale, onTap, onPullDown, children }: Props) {
  const pager = useContext(PagerContext);
  const view = useRef<View>(null);
  const [frame, setFrame] = useState<Size>({ width: 1, height: 1 });
  const content = contentSize ?? frame;
  const share = fittingShare(content, frame);
  const least = contentSize && minScale ? Math.min(minScale / share, 1) : 1;
  const most = contentSize ? Math.max(maxScale ? maxScale / share : 4, 1) : 1;

  const scale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const current = (): Zoom => {
    'worklet';
    return { scale: scale.get(), x: x.get(), y: y.get() };
  };
  const show = (zoom: Zoom, glides: boolean) => {
    'worklet';
    scale.set(glides ? withTiming(zoom.scale) : zoom.scale);
    x.set(glides ? withTiming(zoom.x) : zoom.x);
    y.set(glides ? withTiming(zoom.y) : zoom.y);
  };
  const zoomTo = (wanted: number, pointX: number, pointY: number, glides: boolean) => {
    'worklet';
    show(zoomedAt(current(), clamp(wanted, least, most), pointX, pointY, content, frame), glides);
  };
  const moveBy = (byX: number, byY: number) => {
    'worklet';
    show(confined({ scale: scale.get(), x: x.get() + byX, y: y.get() + byY }, content, frame), false);
  };

  const hold = pager?.hold;
  const isPaging = pager?.isDragging;
  useAnimatedReaction(
    () => {
      const room = reach(scale.get(), content, frame).x;
      return { back: x.get() < room - 1, forth: x.get() > 1 - room };
    },
    now => hold?.set(now),
  );

  const onWheel = useEffectEvent((turn: WheelTurn) => {
    const before = x.get();
    if (Math.abs(turn.deltaX) <= Math.abs(turn.deltaY)) {
      zoomTo(scale.get() * 2 ** (-turn.deltaY / WHEEL_OCTAVE), turn.x, turn.y, false);
      return true;
    }
    moveBy(-turn.deltaX, 0);
    return x.get() !== before;
  });
  useEffect(() => listenToWheel(view.current!, turn => onWheel(turn)), []);

  /** False from the second finger until all are lifted: the pull's distance would include the pinch. */
  const hasOneFinger = useSharedValue(true);
  const pinch = Gesture.Pinch().onChange(event =>
    zoomTo(scale.get() * event.scaleChange, event.focalX, event.focalY, false),
  );
  const pan = Gesture.Pan()
    .minDistance(TAP_SLOP)
    .averageTouches(true)
    .onStart(() => hasOneFinger.set(true))
    .onChange(({ changeX, changeY, translationX, translationY, numberOfPointers }) => {
      if (numberOfPointers > 1) hasOneFinger.set(false);
      if (isPaging?.get()) return;
      if (scale.get() > 1) moveBy(changeX, changeY);
      else if (onPullDown && hasOneFinger.get() && translationY > Math.abs(translationX))
        scheduleOnRN(onPullDown, translationY);
    });
  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .maxDelay(250)
    .maxDistance(3 * TAP_SLOP)
    .onStart(event => {
      if (scale.get() === 1) zoomTo(DOUBLE_TAP_SCALE, event.x, event.y, true);
      else show(FITTED, true);
    });
  const tap = Gesture.Tap()
    .runOnJS(true)
    .maxDistance(TAP_SLOP)
    .onStart(() => !doubleTaps.isSecondHalf && onTap?.());
  if (pager) for (const it of [pinch, pan]) it.simultaneousWithExternalGesture(pager.pan);

  const zoomed = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));
  return (
    <GestureDetector
      gesture={Gesture.Race(Gesture.Simultaneous(pinch, pan), Gesture.Exclusive(doubleTap, tap))}
    >
      <View
        ref={view}
        collapsable={false}
        accessibilityIgnoresInvertColors
        style={styles.frame}
        onLayout={({ nativeEvent: { layout } }) =>
          setFrame({ width: layout.width || 1, height: layout.height || 1 })
        }
      >
        <Animated.View style={[styles.content, zoomed]}>{children}</Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  content: { flex: 1, pointerEvents: 'none' },
});
