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
  const goal = useSharedValue(0);
  const isOnItsWay = useRef(false);

  const onScroll = useAnimatedScrollHandler(({ contentOffset: { y } }) => {
    scrolled.set(y);
    if (Math.abs(y - goal.get()) > 1) movedAt.set(Date.now());
  });

  const go = useCallback(() => {
    if (isOnItsWay.current) list.current?.scrollTo({ y: goal.get(), animated: false });
  }, [list, goal]);

  /** A finger or its throw would be stopped; nobody reads meanwhile. */
  const followGrowth = useCallback(
    (by: number) => {
      if (!isOnItsWay.current && Date.now() - movedAt.get() < REST) return;
      goal.set((isOnItsWay.current ? goal : scrolled).get() + by);
      isOnItsWay.current = true;
      go();
    },
    [go, goal, movedAt, scrolled],
  );

  // Near its end the page may have had no room for the whole way before.
  const onContentSizeChange = useCallback(() => {
    go();
    isOnItsWay.current = false;
  }, [go]);

  return { scrolled, followGrowth, props: { ref: list, onScroll, onContentSizeChange } };
}
