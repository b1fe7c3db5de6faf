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

/** Milliseconds without a move, after which the user reads. */
const REST = 100;

/** For what begins above the screen: it has become higher by so much. */
export const GrowthContext = createContext<(by: number) => void>(() => {});

/** Screens above and below the one that is seen. */
const AROUND = 2;

/** Knows what of a page lies on the screen or near it. What lies elsewhere need not hold its picture in memory. */
export class Nearness {
  /** The page has moved by a screen. */
  readonly moved = new Emitter();
  /** The view at the top of all that is scrolled. */
  start: View | null = null;
  private place = 0;

  readonly moveTo = (place: number) => {
    this.place = place;
    this.moved.emit();
  };

  isNear(view: View) {
    // While the page moves, a phone is late to tell where views lie on the screen, but never where beside each other.
    const { top: start } = this.start!.getBoundingClientRect();
    const { top, bottom } = view.getBoundingClientRect();
    const margin = AROUND * screen.height;
    return bottom - start > this.place - margin && top - start < this.place + screen.height + margin;
  }
}

export const NearnessContext = createContext<Nearness | null>(null);

/**
 * A page whose pictures come late, and still leave the line that is being read in its place. Of all systems only some
 * browsers see to that themselves.
 */
export function useSteadyScroll() {
  const list = useAnimatedRef<Animated.ScrollView>();
  const scrolled = useSharedValue(0);
  const movedAt = useSharedValue(0);
  /** Where the page has last moved by itself. */
  const ownMove = useSharedValue(0);
  /** Where it is on its way to. A phone does not read at once what a shared value has just been given. */
  const goal = useRef<number | null>(null);

  const onScroll = useAnimatedScrollHandler(({ contentOffset: { y } }) => {
    scrolled.set(y);
    if (Math.abs(y - ownMove.get()) > 1) movedAt.set(Date.now());
  });

  const go = useCallback(() => {
    if (goal.current !== null) list.current?.scrollTo({ y: goal.current, animated: false });
  }, [list]);

  /** A finger or its throw would be stopped; nobody reads meanwhile. */
  const followGrowth = useCallback(
    (by: number) => {
      if (goal.current === null && Date.now() - movedAt.get() < REST) return;
      goal.current = (goal.current ?? scrolled.get()) + by;
      ownMove.set(goal.current);
      go();
    },
    [go, ownMove, movedAt, scrolled],
  );

  // Near its end the page may have had no room for the whole way before.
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
