import { useSharedValue } from 'react-native-reanimated';

const REST = 60;

/**
 * The speed of a finger when it lets go. One that has rested before throws nothing, but browsers still report the
 * speed of its last move.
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
