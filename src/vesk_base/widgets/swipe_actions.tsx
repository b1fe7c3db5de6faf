import { type ReactNode, useEffect, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { clamp } from '@/platform/clamp';
import { ChangeNotifier } from '@/platform/emitter';
import { holdTouches } from '@/platform/input/hold_touches';
import { swallowClick } from '@/platform/input/swallow_click';

import { useSelector } from './provider_widget';

const SLIDE = { duration: 180 };

/** Seconds of further movement that are assumed after the release, so that a short flick also opens the row. */
const MOMENTUM = 0.05;

type Id = string | number;

/** Ensures that only one row of a list is open at a time. */
export class SwipeController extends ChangeNotifier {
  openId: Id | null = null;

  open(id: Id | null) {
    this.openId = id;
    this.notifyListeners();
  }

  close() {
    this.open(null);
  }
}

interface Props {
  id: Id;
  controller: SwipeController;
  /** The actions, side by side. Their total width is `width`. */
  actions: ReactNode;
  width: number;
  /** The row. Needs an opaque background, because it covers the actions. */
  children: ReactNode;
}

/** A row with actions, such as "delete", that a swipe to the left uncovers. A tap on the open row closes it. */
export function SwipeActions({ id, controller, actions, width, children }: Props) {
  const isOpen = useSelector(controller, it => it.openId === id);
  const shift = useSharedValue(0);
  useEffect(() => shift.set(withTiming(isOpen ? width : 0, SLIDE)), [shift, isOpen, width]);
  const frame = useRef<View>(null);
  const isDragged = useSharedValue(false);
  useEffect(() => holdTouches(frame.current!, () => isDragged.get()), [isDragged]);

  const closeOthers = () => isOpen || controller.close();
  const letGo = (opens: boolean) => {
    swallowClick();
    controller.open(opens ? id : null);
  };
  const drag = Gesture.Pan()
    .activeOffsetX([-10, 10])
    .failOffsetY([-10, 10])
    .onStart(() => {
      isDragged.set(true);
      scheduleOnRN(closeOthers);
    })
    .onChange(({ changeX }) => {
      shift.set(clamp(shift.get() - changeX, 0, width));
    })
    .onEnd(({ velocityX }) => {
      isDragged.set(false);
      const opens = shift.get() - velocityX * MOMENTUM > width / 2;
      shift.set(withTiming(opens ? width : 0, SLIDE));
      scheduleOnRN(letGo, opens);
    });
  const moved = useAnimatedStyle(() => ({ transform: [{ translateX: -shift.get() }] }));
  // Hides the actions below a closed row completely, because they could shine through at its edges.
  const uncovered = useAnimatedStyle(() => ({ opacity: shift.get() > 0 ? 1 : 0 }));

  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View ref={frame} collapsable={false} style={styles.frame}>
        <Animated.View aria-hidden={!isOpen} style={[styles.actions, uncovered]}>
          {actions}
        </Animated.View>
        <Animated.View style={moved}>
          {children}
          {isOpen && (
            <Pressable aria-hidden style={StyleSheet.absoluteFill} onPress={() => controller.close()} />
          )}
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  actions: { position: 'absolute', top: 0, right: 0, bottom: 0, flexDirection: 'row' },
});
