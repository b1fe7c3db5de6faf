import { memo, type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, type LayoutRectangle, Platform, StyleSheet, View } from 'react-native';
import Svg, { Circle, Ellipse, Path, Rect } from 'react-native-svg';

/** The size of the image that the worker walks in. The image covers the view and is cropped. */
const SCENE = { width: 960, height: 540 };
/** The distance from the image's upper edge to the worker's feet. */
const GROUND = 440;
/** How far the worker walks to each side, and how far a foot swings. */
const WAY = 170;
const STRIDE = 22;
const LEG = { length: 84, width: 21 };
/** The size of the worker's drawing. The feet are in its middle, `FEET` above its lower edge. */
const ROOM = { width: 200, height: 220 };
const FEET = 12;
const HIP = 92;

/** Seconds for one walk there and back. */
const ROUND = 8 * Math.PI;
/** The animation's keyframes, as fractions of `ROUND`. */
const MOMENTS = Array.from({ length: 257 }, (_, index) => index / 256);

/** Drawing of a construction worker who walks to and fro in the fake camera's picture. */
export const Worker = memo(function Worker({ startedAt }: { startedAt: number }) {
  const [place, setPlace] = useState<LayoutRectangle>();
  return (
    <View style={StyleSheet.absoluteFill} onLayout={event => setPlace(event.nativeEvent.layout)}>
      {place && <Figure place={place} startedAt={startedAt} />}
    </View>
  );
});

function Figure({ place, startedAt }: { place: LayoutRectangle; startedAt: number }) {
  const [{ share, start }] = useState(() => ({
    share: new Animated.Value(0),
    start: (Date.now() - startedAt) / 1000,
  }));
  useEffect(() => {
    const walk = Animated.loop(
      Animated.timing(share, {
        toValue: 1,
        duration: ROUND * 1000,
        easing: Easing.linear,
        useNativeDriver: Platform.OS !== 'web',
      }),
    );
    walk.start();
    return () => walk.stop();
  }, [share]);

  const along = <T extends number | string>(placeAt: (seconds: number) => T) =>
    share.interpolate({
      inputRange: MOMENTS,
      outputRange: MOMENTS.map(it => placeAt(start + it * ROUND)) as number[] | string[],
    });
  const scale = Math.max(place.width / SCENE.width, place.height / SCENE.height);
  const swing = (seconds: number) =>
    Math.asin((Math.sin(seconds * 4) * Math.cos(seconds / 4) * STRIDE) / LEG.length);
  const box = { width: ROOM.width * scale, height: ROOM.height * scale };
  return (
    <Animated.View
      style={[
        styles.part,
        box,
        {
          left: (place.width - box.width) / 2,
          top: place.height / 2 + (GROUND - SCENE.height / 2 + FEET - ROOM.height) * scale,
          transform: [
            { translateX: along(it => Math.sin(it / 4) * WAY * scale) },
            { scaleX: along(it => (Math.cos(it / 4) < 0 ? -1 : 1)) },
          ],
        },
      ]}
    >
      <Drawing {...box}>
        <Ellipse rx={44} ry={8} fill="#00000030" />
      </Drawing>
      <Leg scale={scale} rotate={along(it => `${swing(it)}rad`)} />
      <Leg scale={scale} rotate={along(it => `${-swing(it)}rad`)} />
      <Drawing {...box}>
        <Rect x={-22} y={-170} width={44} height={88} rx={16} fill="#EE7F2D" />
        <Rect x={-22} y={-112} width={44} height={7} fill="#F4F2EC" />
        <Circle cy={-186} r={18} fill="#E3B08B" />
        <Path d="M-20 -190a20 22 0 0 1 40 0h9v5h-49Z" fill="#F5C518" />
        <Rect x={-85} y={-138} width={180} height={16} rx={2} fill="#D9B27C" />
        <Path
          d="M0 -154L6 -124L28 -122"
          fill="none"
          stroke="#D2691E"
          strokeWidth={13}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Drawing>
    </Animated.View>
  );
}

const Drawing = (props: { width: number; height: number; children: ReactNode }) => (
  <View style={styles.part}>
    <Svg {...props} viewBox={`${-ROOM.width / 2} ${FEET - ROOM.height} ${ROOM.width} ${ROOM.height}`} />
  </View>
);

/** A view rotates around its centre. To put the hip there, the upper half is empty. */
function Leg({ scale, rotate }: { scale: number; rotate: Animated.AnimatedInterpolation<string | number> }) {
  const width = LEG.width * scale;
  const half = (LEG.length + LEG.width / 2) * scale;
  return (
    <Animated.View
      style={[
        styles.part,
        styles.leg,
        {
          left: (ROOM.width * scale - width) / 2,
          top: (ROOM.height - FEET - HIP) * scale - half,
          width,
          height: 2 * half,
          transform: [{ rotate }],
        },
      ]}
    >
      <View style={[styles.trousers, { height: half + width / 2, borderRadius: width / 2 }]} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  part: { position: 'absolute' },
  leg: { justifyContent: 'flex-end' },
  trousers: { backgroundColor: '#35506E' },
});
