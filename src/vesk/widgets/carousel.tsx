import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { clamp } from '@/platform/clamp';
import { swallowClick } from '@/platform/input/swallow_click';

const MOVE = { duration: 320, easing: Easing.out(Easing.cubic) };
/** In points per second. At this speed, a short swipe also turns the page. */
const FLING = 400;

interface Props {
  count: number;
  /** If this is less than the carousel's width, the neighbouring pages are partly visible. */
  pageWidth: number;
  height: number;
  renderPage: (index: number) => ReactNode;
  /** Milliseconds until the next page shows by itself. */
  interval: number;
  isPlaying: boolean;
  /** Drawn on top of the pages. */
  renderIndicator?: (index: number) => ReactNode;
}

/** Pages in an endless loop that advance by themselves, except while the user drags them. */
export function Carousel({
  count,
  pageWidth,
  height,
  renderPage,
  interval,
  isPlaying,
  renderIndicator,
}: Props) {
  const position = useSharedValue(0);
  /** The position at the start of a drag. */
  const start = useSharedValue(0);
  const [page, setPage] = useState(0);
  const [isHeld, setHeld] = useState(false);
  // Two pages are rendered twice: one view cannot be the left and the right neighbour at the same time.
  const places = count === 2 ? 4 : count;
  const current = ((page % count) + count) % count;

  const turnTo = (to: number) => {
    setPage(to);
    position.set(withTiming(to, MOVE));
  };
  const turn = useEffectEvent(() => turnTo(page + 1));
  const isTurning = isPlaying && !isHeld && count > 1;
  useEffect(() => {
    if (!isTurning) return;
    const timer = setInterval(turn, interval);
    return () => clearInterval(timer);
  }, [isTurning, interval]);

  const letGo = (place: number, speed: number) => {
    swallowClick();
    const to = Math.abs(speed) > FLING ? page - Math.sign(speed) : Math.round(place);
    turnTo(clamp(to, page - 1, page + 1));
  };
  const drag = Gesture.Pan()
    .enabled(count > 1)
    .activeOffsetX([-8, 8])
    .failOffsetY([-8, 8])
    .onStart(() => {
      start.set(position.get());
      scheduleOnRN(setHeld, true);
    })
    .onUpdate(({ translationX }) => position.set(start.get() - translationX / pageWidth))
    .onEnd(({ velocityX }) => {
      scheduleOnRN(letGo, position.get(), velocityX);
    })
    .onFinalize(() => {
      scheduleOnRN(setHeld, false);
    });

  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View collapsable={false} style={[styles.frame, { height }]}>
        {Array.from({ length: places }, (_, place) => (
          <Page key={place} isShown={place % count === current} {...{ place, places, position, pageWidth }}>
            {renderPage(place % count)}
          </Page>
        ))}
        {renderIndicator?.(current)}
      </View>
    </GestureDetector>
  );
}

interface PageProps {
  place: number;
  places: number;
  position: SharedValue<number>;
  pageWidth: number;
  isShown: boolean;
  children: ReactNode;
}

function Page({ place, places, position, pageWidth, isShown, children }: PageProps) {
  const motion = useAnimatedStyle(() => {
    // Each page takes the shorter way around the loop.
    const half = places / 2;
    const away = places === 1 ? 0 : ((((place - position.get() + half) % places) + places) % places) - half;
    return { transform: [{ translateX: away * pageWidth }] };
  });
  return (
    <Animated.View aria-hidden={!isShown} style={[styles.page, { width: pageWidth }, motion]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  frame: { flexDirection: 'row', justifyContent: 'center', overflow: 'hidden' },
  page: { position: 'absolute', top: 0, bottom: 0 },
});
