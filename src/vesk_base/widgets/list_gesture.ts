import { Gesture } from 'react-native-gesture-handler';

/**
 * Represents the scrolling of a list, so that gestures around it can refer to it. `shouldCancelWhenOutside` is true by
 * default on Android, and would stop the scrolling as soon as the finger leaves the list.
 */
export const listGesture = () => Gesture.Native().shouldCancelWhenOutside(false);
