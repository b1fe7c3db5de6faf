/*
 * Draws what a `CameraPlayer` holds as an SVG scene with a text box over it. The player changes
 * its own fields and notifies its listeners, and each notice makes the view read them again and
 * render. The player's elapsed milliseconds drive both the clock and the painter's roller, so the
 * view needs no timer of its own.
 */
import { useEffect, useReducer } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, G, Line, Rect } from 'react-native-svg';

import { sp, w } from '@/platform/screen';

import type { CameraPlayer } from './camera_player';

const twoDigits = (number: number) => String(number).padStart(2, '0');

/** The picture of a camera on a building site: a room that moves past as the head turns. */
export function CameraView({ player }: { player: CameraPlayer }) {
  // The count itself is not used. The player is changed in place, so React needs a new state value
  // to render again.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => player.addListener(redraw), [player]);

  const { serial, milliseconds, pan, tilt, isSoundOn } = player;
  if (serial === null) return null;
  // Minutes are not wrapped into hours: 3725000 ms give 3725 seconds and the text 62:05.
  const seconds = Math.floor(milliseconds / 1000);
  return (
    <View style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%" viewBox="-100 -56 200 112" preserveAspectRatio="xMidYMid slice">
        <G x={-pan} y={tilt}>
          <Room />
          <Painter angle={milliseconds / 600} />
        </G>
      </Svg>
      <View style={styles.labels}>
        <View style={[styles.box, { padding: w(8), borderRadius: w(6) }]}>
          <Text style={[styles.clock, { fontSize: sp(22) }]}>
            {`${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`}
          </Text>
          <Text style={[styles.label, { fontSize: sp(11) }]}>
            {`${serial}  方向 ${pan}°, ${tilt}°  声音${isSoundOn ? '开' : '关'}`}
          </Text>
        </View>
      </View>
    </View>
  );
}

/**
 * Larger than the 200 by 112 window, so that a turn shows no edge: at a pan of 60 the right edge
 * moves from 260 to 200, still beyond the window's 100.
 */
const Room = () => (
  <>
    <Rect x={-260} y={-160} width={520} height={190} fill="#C9CFCB" />
    <Rect x={-260} y={30} width={520} height={130} fill="#8D7B68" />
    {Array.from({ length: 27 }, (_, index) => (
      <Line
        key={index}
        x1={index * 20 - 260}
        y1={-160}
        x2={index * 20 - 260}
        y2={30}
        stroke="#B8C0BB"
        strokeWidth={0.6}
      />
    ))}
    <Rect x={-130} y={-42} width={56} height={44} fill="#A9D7EE" stroke="#FFFFFF" strokeWidth={4} />
    <Circle cx={-90} cy={-30} r={6} fill="#FFE9A8" />
    <Rect x={92} y={-38} width={32} height={68} fill="#6F5B4A" />
    <Circle cx={98} cy={-2} r={2} fill="#E4C77B" />
    <Line x1={40} y1={44} x2={54} y2={-30} stroke="#D8A24A" strokeWidth={3} />
    <Line x1={68} y1={44} x2={54} y2={-30} stroke="#D8A24A" strokeWidth={3} />
  </>
);

/** Rolls paint onto the wall, up and down. */
const Painter = ({ angle }: { angle: number }) => {
  // Runs from -32 to 4, so the painted height `y + 36` stays between 4 and 40. The paint ends at
  // `y + 2`, behind the roller, which covers `y` to `y + 7`.
  const y = Math.sin(angle) * 18 - 14;
  return (
    <>
      <Rect x={-30} y={-34} width={36} height={y + 36} fill="#7FC8BE" />
      <Line x1={-12} y1={y + 4} x2={-12} y2={y + 44} stroke="#5B5B5B" strokeWidth={2} />
      <Rect x={-30} y={y} width={36} height={7} rx={3} fill="#F4F4F0" />
    </>
  );
};

const styles = StyleSheet.create({
  labels: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  box: { alignItems: 'center', backgroundColor: '#00000066' },
  clock: { color: '#FFFFFF', fontVariant: ['tabular-nums'] },
  label: { color: '#FFFFFF' },
});
