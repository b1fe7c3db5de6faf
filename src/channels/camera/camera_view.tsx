import { useEffect, useReducer } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { twoDigits } from '@/platform/two_digits';

import type { CameraPlayer } from './camera_player';
import { Worker } from './worker';

/** In percent of the view: how far the image moves per degree, and how far it extends beyond each edge. */
const SHIFT = 0.25;
const RESERVE = 15;

function clockText(time: Date) {
  const day = [time.getFullYear(), time.getMonth() + 1, time.getDate()].map(twoDigits).join('-');
  return `${day} ${[time.getHours(), time.getMinutes(), time.getSeconds()].map(twoDigits).join(':')}`;
}

/** Fakes the picture of a camera on a building site: an image that moves as the camera turns, with a clock over it. */
export function CameraView({ player }: { player: CameraPlayer }) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => player.addListener(redraw), [player]);

  const { stream, startedAt, isSoundOn } = player;
  const { pan, tilt } = player.head;
  if (!stream) return null;
  return (
    <View style={styles.view}>
      <View
        style={[styles.scene, { left: `${-RESERVE - pan * SHIFT}%`, top: `${-RESERVE + tilt * SHIFT}%` }]}
      >
        <Image source={{ uri: stream.picture }} style={StyleSheet.absoluteFill} />
        <Worker startedAt={startedAt} />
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

const styles = scaledStyles(() => ({
  view: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  scene: { position: 'absolute', width: `${100 + 2 * RESERVE}%`, height: `${100 + 2 * RESERVE}%` },
  // Clear of the status bar at the top and of the app's buttons at the bottom.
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
