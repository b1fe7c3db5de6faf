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
/** Beyond this speed a short push turns the page too. */
const FLING = 400;

interface Props {
  count: number;
  /** Pages narrower than the view let their neighbours look in. */
  pageWidth: number;
  height: number;
  renderPage: (index: number) => ReactNode;
  /** Milliseconds until the next page comes by itself. */
  interval: number;
  isPlaying: boolean;
  /** Lies over the pages. */
  renderIndicator?: (index: number) => ReactNode;
}

/** Pages that go round in a circle and turn by themselves until somebody touches them. */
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
  /** Where the finger has taken hold of it. */
  const start = useSharedValue(0);
  const [page, setPage] = useState(0);
  const [isHeld, setHeld] = useState(false);
  // Two pages would not reach around; each stands there twice.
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
    // The shorter way round the circle.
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
