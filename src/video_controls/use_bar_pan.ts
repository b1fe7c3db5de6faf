import { useSyncExternalStore } from 'react';
import { Platform } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';

import { swallowClick } from '@/platform/input/swallow_click';

import { useControlledVideo } from './use_controlled_video';

interface Options {
  isEnabled: boolean;
  /** A finger touches the bar, `place` pixels from its start. */
  onDown?: (place: number) => void;
  /** The finger begins to move along the bar. */
  onStart?: () => void;
  onMove: (place: number, distance: number) => void;
  onEnd: () => void;
}

const SLOP: [number, number] = [-5, 5];
const nothing = () => {};

/**
 * Pan gesture along a bar; movements across it scroll the page. In a rotated player the gesture is vertical on the
 * screen.
 */
export function useBarPan({ isEnabled, onDown, onStart, onMove, onEnd }: Options) {
  const controller = useControlledVideo();
  const isTurned = useSyncExternalStore(
    listener => controller?.addListener(listener) ?? nothing,
    () => controller?.isTurned ?? false,
  );
  // In browsers x and y are relative to the bar's bounding box on screen, on phones to the rotated bar itself.
  const placeOf = (it: { x: number; y: number }) => (isTurned && Platform.OS === 'web' ? it.y : it.x);

  const pan = Gesture.Pan()
    .runOnJS(true)
    .enabled(isEnabled)
    .onBegin(event => onDown?.(placeOf(event)))
    .onStart(() => onStart?.())
    .onChange(event => onMove(placeOf(event), isTurned ? event.changeY : event.changeX))
    .onEnd(() => {
      swallowClick();
      onEnd();
    });
  return isTurned ? pan.activeOffsetY(SLOP) : pan.activeOffsetX(SLOP);
}
