import { Gesture } from 'react-native-gesture-handler';

/**
 * Makes the scrolling of a list known to the gestures around it. By default Android would stop the list dead as soon as
 * the finger leaves it.
 */
export const listGesture = () => Gesture.Native().shouldCancelWhenOutside(false);
