import { createContext, useCallback, useRef, useState } from 'react';
import type { View } from 'react-native';
import type Animated from 'react-native-reanimated';
import {
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useSharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { Emitter } from '@/platform/emitter';
import { screen } from '@/platform/screen';

/** Milliseconds without scrolling after which the user counts as reading. */
const REST = 100;

/** Called when a view that begins above the screen has grown `by` points. */
export const GrowthContext = createContext<(by: number) => void>(() => {});

/** How many screens above and below the visible one count as near. */
const AROUND = 2;

/** Tells which views are on the screen or near it, so that distant pictures need not stay in memory. */
export class Nearness {
  /** Fires whenever the page has scrolled by a screen. */
  readonly moved = new Emitter();
  /** A view at the top of the scrolled content. */
  start: View | null = null;
  private place = 0;

  readonly moveTo = (place: number) => {
    this.place = place;
    this.moved.emit();
  };

  isNear(view: View) {
    // During a scroll, phones report stale positions on the screen. The distance between two views is still right.
    const { top: start } = this.start!.getBoundingClientRect();
    const { top, bottom } = view.getBoundingClientRect();
    const margin = AROUND * screen.height;
    return bottom - start > this.place - margin && top - start < this.place + screen.height + margin;
  }
}

export const NearnessContext = createContext<Nearness | null>(null);

/**
 * Keeps the line that the user is reading in place while pictures above it load and grow (scroll anchoring). Only some
 * browsers do so themselves.
 */
export function useSteadyScroll() {
  const list = useAnimatedRef<Animated.ScrollView>();
  const scrolled = useSharedValue(0);
  const movedAt = useSharedValue(0);
  /** Where this hook has last scrolled to. At any other position, the user has scrolled. */
  const ownMove = useSharedValue(0);
  /** Where `go` scrolls to; null when done. A ref, since phones return a shared value's old value right after `set`. */
  const goal = useRef<number | null>(null);

  const onScroll = useAnimatedScrollHandler(({ contentOffset: { y } }) => {
    scrolled.set(y);
    if (Math.abs(y - ownMove.get()) > 1) movedAt.set(Date.now());
  });

  const go = useCallback(() => {
    if (goal.current !== null) list.current?.scrollTo({ y: goal.current, animated: false });
  }, [list]);

  /** Scrolls on by the height that a picture has grown, but not during a drag or fling, which this would stop. */
  const followGrowth = useCallback(
    (by: number) => {
      if (goal.current === null && Date.now() - movedAt.get() < REST) return;
      goal.current = (goal.current ?? scrolled.get()) + by;
      ownMove.set(goal.current);
      go();
    },
    [go, ownMove, movedAt, scrolled],
  );

  // Scrolls again, now that the page has grown: near its end, the first attempt could not scroll far enough.
  const onContentSizeChange = useCallback(() => {
    go();
    goal.current = null;
  }, [go]);

  const [nearness] = useState(() => new Nearness());
  const { height } = screen;
  const { moveTo } = nearness;
  useAnimatedReaction(
    () => Math.round(scrolled.get() / height) * height,
    (now, before) => {
      if (now !== before) scheduleOnRN(moveTo, now);
    },
  );

  return { scrolled, followGrowth, nearness, props: { ref: list, onScroll, onContentSizeChange } };
}
