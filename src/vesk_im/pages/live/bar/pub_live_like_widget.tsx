/*
 * Shows the like button and sends up a thumb for each tap. A tap adds an id to a list, each id
 * mounts a view with its own colour and path, and that view reports the id when its flight ends,
 * which removes it. The number of likes is not changed here: the callback tells the owner, who
 * passes in the new count.
 */
import { memo, useCallback, useEffect, useRef, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';

import { sp } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { CommonUtil } from '@/vesk_base/utils/common_util';

import { R } from '../../../res/r';
import { BarButton } from './bar_button';

const COLORS = [AppColors.red, '#FFC107', '#2196F3', '#FF5722', '#69F0AE'];
const FLIGHT_TIME = 750;
const THUMB =
  'M3 14h4v14H3zM9.5 14 15.5 4c2.6 0 3.8 2 3.2 4.6L18 12h8.2c1.9 0 3.1 1.7 2.7 3.5l-2.4 10' +
  'C26.1 27 25 28 23.4 28H9.5z';

interface Props {
  likeNum: number;
  /** True: the button shows the exact number of likes. False: a large number is shortened. */
  isExact?: boolean;
  callBackLikeNum: () => void;
}

/** The like button of a live or a replay. Each tap starts the animation of a flying thumb. */
export function PubLiveLikeWidget({ likeNum, isExact, callBackLikeNum }: Props) {
  const [flying, setFlying] = useState<number[]>([]);
  // A ref, so that quick taps get different ids (1, 2, 3) even before the next render.
  const taps = useRef(0);
  // Must keep its identity: the effect of each thumb depends on it, so a new function per render
  // would stop and restart the flights under way.
  const onFinish = useCallback((id: number) => setFlying(ids => ids.filter(it => it !== id)), []);
  const onPress = () => {
    const id = ++taps.current;
    setFlying(ids => [...ids, id]);
    callBackLikeNum();
  };
  return (
    <View style={styles.stack}>
      {flying.map(id => (
        <LiveFlyLikeView key={id} id={id} onFinish={onFinish} />
      ))}
      <BarButton
        label="点赞"
        icon={R.libAssetsLiveLivePraiseNormal}
        badge={isExact ? String(likeNum) : CommonUtil.transCommentNum(likeNum)}
        onPress={onPress}
      />
    </View>
  );
}

const LiveFlyLikeView = memo(function LiveFlyLikeView({
  id,
  onFinish,
}: {
  id: number;
  onFinish(id: number): void;
}) {
  const size = sp(32);
  // Drawn once per thumb, so that a render does not change its path. With a size of 32, `up` lies
  // between 96 and 192, and `left` between 0 and 32.
  const [{ progress, color, left, up }] = useState(() => ({
    progress: new Animated.Value(0),
    color: COLORS[Math.floor(Math.random() * COLORS.length)],
    left: Math.random() * size,
    up: (3 + 3 * Math.random()) * size,
  }));
  useEffect(() => {
    const flight = Animated.timing(progress, {
      toValue: 1,
      duration: FLIGHT_TIME,
      easing: Easing.linear,
      useNativeDriver: Platform.OS !== 'web',
    });
    // Stopping the flight on unmount also calls back, but with `finished` false, so a thumb that
    // is gone reports nothing.
    flight.start(({ finished }) => finished && onFinish(id));
    return () => flight.stop();
  }, [progress, id, onFinish]);

  const transform = [
    { translateX: Animated.multiply(progress, -left) },
    { translateY: Animated.multiply(progress, -up) },
  ];
  return (
    <Animated.View testID="flying like" style={[styles.thumb, { transform }]}>
      <Svg width={size} height={size} viewBox="0 0 32 32">
        <Path d={THUMB} fill={color} />
      </Svg>
    </Animated.View>
  );
});

/**
 * The thumb is out of the layout, so it does not move the button, and lets taps through to it.
 */
const styles = StyleSheet.create({
  stack: { alignItems: 'center', justifyContent: 'center' },
  thumb: { position: 'absolute', pointerEvents: 'none' },
});
