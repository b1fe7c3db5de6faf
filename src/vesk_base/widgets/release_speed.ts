import { useSharedValue } from 'react-native-reanimated';

/** Milliseconds without a move after which the finger counts as resting. */
const REST = 60;

/**
 * Corrects the speed of a gesture at its end: 0 if the finger has rested before its release. Browsers still report the
 * speed of the last move then, and the view would be flung.
 */
export function useReleaseSpeed() {
  const lastMove = useSharedValue(0);
  return {
    noteMove() {
      'worklet';
      lastMove.set(Date.now());
    },
    release(speed: number) {
      'worklet';
      return Date.now() - lastMove.get() > REST ? 0 : speed;
    },
  };
}
