import { useEffect, useReducer } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';

import { scaledStyles, sp, w } from '@/platform/screen';
import { twoDigits } from '@/platform/two_digits';

import type { CameraPlayer } from './camera_player';

/** Percent of the view by which the scene moves for each degree, and by which it reaches beyond each edge. */
const SHIFT = 0.25;
const RESERVE = 15;

function clockText(time: Date) {
  const day = [time.getFullYear(), time.getMonth() + 1, time.getDate()].map(twoDigits).join('-');
  return `${day} ${[time.getHours(), time.getMinutes(), time.getSeconds()].map(twoDigits).join(':')}`;
}

/** The picture of a camera on a building site: a room that moves past as the head turns, under the camera's clock. */
export function CameraView({ player }: { player: CameraPlayer }) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => player.addListener(redraw), [player]);

  const { stream, milliseconds, isSoundOn } = player;
  const { pan, tilt } = player.head;
  if (!stream) return null;
  return (
    <View style={styles.view}>
      <View
        style={[styles.scene, { left: `${-RESERVE - pan * SHIFT}%`, top: `${-RESERVE + tilt * SHIFT}%` }]}
      >
        <Image source={{ uri: stream.picture }} style={StyleSheet.absoluteFill} />
        <View style={StyleSheet.absoluteFill}>
          <Worker seconds={milliseconds / 1000} />
        </View>
      </View>
      <View style={styles.labels}>
        <Text style={styles.clock}>{clockText(new Date())}</Text>
        <Text
          style={styles.label}
        >{`${stream.serial}  方向 ${pan}°, ${tilt}°  声音${isSoundOn ? '开' : '关'}`}</Text>
        {player.isSpeaking && <Text style={styles.label}>现场正在播放语音</Text>}
      </View>
    </View>
  );
}

/** Carries a board to and fro. */
function Worker({ seconds }: { seconds: number }) {
  const speed = Math.cos(seconds / 4);
  const stride = Math.sin(seconds * 4) * speed * 22;
  return (
    <Svg width="100%" height="100%" viewBox="0 0 960 540" preserveAspectRatio="xMidYMid slice">
      <G transform={`translate(${480 + Math.sin(seconds / 4) * 170} 440) scale(${speed < 0 ? -1 : 1} 1)`}>
        <Ellipse rx={44} ry={8} fill="#00000030" />
        <Path
          d={`M${stride} -8L0 -92L${-stride} -8`}
          fill="none"
          stroke="#35506E"
          strokeWidth={21}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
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
      </G>
    </Svg>
  );
}

const styles = scaledStyles(() => ({
  view: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  scene: { position: 'absolute', width: `${100 + 2 * RESERVE}%`, height: `${100 + 2 * RESERVE}%` },
  // The picture's upper edge may lie under the status bar, and the app's buttons stand along the lower one.
  labels: {
    position: 'absolute',
    left: w(12),
    bottom: w(44),
    paddingVertical: w(3),
    paddingHorizontal: w(6),
    borderRadius: w(4),
    backgroundColor: '#00000066',
  },
  clock: { color: '#FFFFFF', fontSize: sp(12), fontVariant: ['tabular-nums'] },
  label: { color: '#FFFFFF', fontSize: sp(9) },
}));
