import {
  type ReactNode,
  type Ref,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector, type GestureType } from 'react-native-gesture-handler';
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
import { swallowClick } from '@/platform/input/swallow_click';

import { useReleaseSpeed } from '../release_speed';
import { NO_HOLD, PagerContext, type PagerLink } from './pager_context';
import { followFinger, mountedPages, restingPage, sightAt } from './pager_motion';
import { OWN_LAYER, useBrowserPaging } from './use_browser_paging';

export interface PagerHandle {
  /** The page that is closest to the centre. */
  readonly page: number;
  jumpToPage(index: number): void;
  animateToPage(index: number): void;
}

export interface PageState {
  /** True if the page is the one closest to the centre. */
  isCurrent: boolean;
  /** True if the pager has last stopped on this page. */
  isSettled: boolean;
}

interface Props {
  count: number;
  renderPage: (index: number, state: PageState) => ReactNode;
  axis?: 'horizontal' | 'vertical';
  initialPage?: number;
  /** Needed if pages can be removed: a page keeps its state as long as its key stays the same. */
  keyOf?: (index: number) => string | number;
  /** The number of pages on each side that are mounted before they become visible. */
  keepAround?: number;
  scrollEnabled?: boolean;
  /** True if the user can drag a little beyond the first and the last page. */
  bounces?: boolean;
  /** True if the pager is displayed rotated by 90° clockwise. */
  isTurned?: boolean;
  /** Another page is now closest to the centre. */
  onPageChanged?: (index: number) => void;
  /** Called after each movement, even if it ends on the same page, but not initially. */
  onSettled?: (index: number) => void;
  onDragStart?: () => void;
  /** The user has dragged beyond an end by `distance` pixels. */
  onOverscroll?: (edge: 'start' | 'end', distance: number) => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<PagerHandle>;
}

const GLIDE = { duration: 300, easing: Easing.out(Easing.cubic) };
const ALONG: [number, number] = [-10, 10];
const ACROSS: [number, number] = [-20, 20];

/** Shows one page at a time, between which the user swipes. Only visible pages are mounted. */
export function Pager({
  count,
  renderPage,
  axis = 'horizontal',
  initialPage = 0,
  keyOf = index => index,
  keepAround = 0,
  scrollEnabled = true,
  bounces = false,
  isTurned = false,
  style,
  ref,
  ...listeners
}: Props) {
  const isVertical = axis === 'vertical';
  const movesUpAndDown = isVertical !== isTurned;
  /**
   * The direction in which a finger swipes to the next page: -1 is up or to the left. It is 1, to the right, in a
   * rotated vertical pager, whose first page is on the right.
   */
  const forth = isVertical && isTurned ? 1 : -1;

  const frame = useRef<View>(null);
  const pan = useRef<GestureType>(undefined);
  const position = useSharedValue(initialPage);
  const extent = useSharedValue(1);
  const wanted = useSharedValue(0);
  const hold = useSharedValue(NO_HOLD);
  const isDragging = useSharedValue(false);
  const isUndecided = useSharedValue(false);
  const { noteMove, release } = useReleaseSpeed();

  const [sight, setSight] = useState(() => sightAt(initialPage));
  const [settled, setSettled] = useState(initialPage);
  const page = useRef(initialPage);
  /** The page at which the current movement will end. */
  const goal = useRef(initialPage);
  const latest = useRef({ ...listeners, count });
  useLayoutEffect(() => {
    latest.current = { ...listeners, count };
  });

  // Created once, because a running animation still calls these functions after later renders.
  const [tell] = useState(() => {
    const inside = (index: number) => clamp(index, 0, Math.max(latest.current.count - 1, 0));
    const look = (place: number) => {
      const now = sightAt(inside(place));
      setSight(now);
      if (now.page === page.current) return;
      page.current = now.page;
      latest.current.onPageChanged?.(now.page);
    };
    return {
      inside,
      look,
      settle(index: number) {
        if (!frame.current) return;
        look(index);
        setSettled(index);
        latest.current.onSettled?.(index);
      },
      grab: () => latest.current.onDragStart?.(),
      overscroll: (by: number) => latest.current.onOverscroll?.(by < 0 ? 'start' : 'end', Math.abs(by)),
      letGo(index: number) {
        goal.current = index;
        swallowClick();
      },
    };
  });
  const { inside, look, settle, grab, overscroll, letGo } = tell;

  const glideTo = (index: number) => {
    'worklet';
    position.set(
      withTiming(index, GLIDE, isDone => {
        'worklet';
        if (isDone) scheduleOnRN(settle, index);
      }),
    );
  };
  const animateToPage = (index: number) => {
    goal.current = inside(index);
    glideTo(goal.current);
  };
  const jumpToPage = (index: number) => {
    goal.current = inside(index);
    isDragging.set(false);
    position.set(goal.current);
    settle(goal.current);
  };
  useImperativeHandle(ref, () => ({
    get page() {
      return page.current;
    },
    jumpToPage,
    animateToPage,
  }));

  useAnimatedReaction(
    // A number that changes only if the closest page or the visible pages do. From page 1 to page 2 it is 1, 1.25, 1.75
    // and 2.
    () => {
      const now = sightAt(position.get());
      return (2 * now.page + now.first + now.last) / 4;
    },
    (place, before) => {
      if (before !== null && place !== before) scheduleOnRN(look, place);
    },
  );

  useBrowserPaging(frame, scrollEnabled, movesUpAndDown, (step, distance) => {
    const next = goal.current - step * forth;
    if (inside(next) === next) animateToPage(next);
    else overscroll(-step * forth * distance);
  });

  const drag = Gesture.Pan()
    // eslint-disable-next-line react-hooks/refs -- the detector fills it in when it is mounted
    .withRef(pan)
    .enabled(scrollEnabled)
    .maxPointers(1)
    .onStart(() => isUndecided.set(true))
    .onChange(({ changeX, changeY }) => {
      const step = (forth * (movesUpAndDown ? changeY : changeX)) / extent.get();
      if (isUndecided.get() && step !== 0) {
        isUndecided.set(false);
        if (step > 0 ? hold.get().forth : hold.get().back) return;
        cancelAnimation(position);
        wanted.set(position.get());
        isDragging.set(true);
        scheduleOnRN(grab);
      }
      if (!isDragging.get()) return;
      noteMove();
      wanted.set(wanted.get() + step);
      position.set(followFinger(wanted.get(), count, bounces));
    })
    .onFinalize(({ velocityX, velocityY }) => {
      if (!isDragging.get()) return;
      isDragging.set(false);
      const beyond = wanted.get() - followFinger(wanted.get(), count, false);
      if (beyond !== 0) scheduleOnRN(overscroll, beyond * extent.get());
      const index = restingPage(
        position.get(),
        release(forth * (movesUpAndDown ? velocityY : velocityX)),
        count,
      );
      scheduleOnRN(letGo, index);
      glideTo(index);
    });
  if (movesUpAndDown) drag.activeOffsetY(ALONG).failOffsetX(ACROSS);
  else drag.activeOffsetX(ALONG).failOffsetY(ACROSS);

  return (
    <GestureDetector gesture={drag} touchAction={movesUpAndDown ? 'none' : 'pan-y'}>
      <View
        ref={frame}
        collapsable={false}
        style={[styles.frame, style]}
        onLayout={({ nativeEvent: { layout } }) =>
          extent.set((isVertical ? layout.height : layout.width) || 1)
        }
      >
        {mountedPages(sight, keepAround, count).map(index => (
          <Slot
            key={keyOf(index)}
            {...{ index, isVertical, position, pan, hold, isDragging }}
            isCurrent={index === sight.page}
          >
            {renderPage(index, { isCurrent: index === sight.page, isSettled: index === settled })}
          </Slot>
        ))}
      </View>
    </GestureDetector>
  );
}

interface SlotProps extends PagerLink {
  index: number;
  isCurrent: boolean;
  isVertical: boolean;
  position: SharedValue<number>;
  children: ReactNode;
}

/** Positioned in percent of its own size, so that the page stays in place when the pager is resized. */
function Slot({ index, isCurrent, isVertical, position, pan, hold, isDragging, children }: SlotProps) {
  const ownHold = useSharedValue(NO_HOLD);
  const link = useMemo(() => ({ pan, hold: ownHold, isDragging }), [pan, ownHold, isDragging]);
  useAnimatedReaction(
    () => (isCurrent ? ownHold.get() : null),
    own => {
      if (own) hold.set(own);
    },
  );
  const place = useAnimatedStyle(() => {
    const share = `${Math.round((index - position.get()) * 1e5) / 1e3}%` as const;
    return { transform: [isVertical ? { translateY: share } : { translateX: share }] };
  });
  return (
    <Animated.View aria-hidden={!isCurrent} style={[styles.slot, place]}>
      <PagerContext value={link}>{children}</PagerContext>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  slot: {
    position: 'absolute',
    left: 0,
    top: 0,
    width: '100%',
    height: '100%',
    overflow: 'hidden',
    ...OWN_LAYER,
  },
});
