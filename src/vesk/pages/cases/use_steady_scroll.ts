import { createContext, useCallback, useRef } from 'react';
import type Animated from 'react-native-reanimated';
import { useAnimatedRef, useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';

/** Milliseconds without a move, after which the user reads. */
const REST = 100;

/** For what begins above the screen: it has become higher by so much. */
export const GrowthContext = createContext<(by: number) => void>(() => {});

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

  return { scrolled, followGrowth, props: { ref: list, onScroll, onContentSizeChange } };
}
