import { StyleSheet, View } from 'react-native';

import type { TouchFilterProps } from './touch_filter_types';

/**
 * Sees each touch before the views inside do. To suppress a press, it becomes the responder in their place. `display:
 * contents` leaves it without a native view: inside a native view that is the responder, no list would scroll.
 */
export const TouchFilter = ({ mayPress, onLifted, children }: TouchFilterProps) => (
  <View
    style={styles.filter}
    onStartShouldSetResponderCapture={({ nativeEvent: { pageX, pageY, timestamp } }) =>
      !mayPress({ x: pageX, y: pageY, time: timestamp })
    }
    onTouchEndCapture={({ nativeEvent: { timestamp } }) => onLifted(timestamp)}
  >
    {children}
  </View>
);

const styles = StyleSheet.create({ filter: { display: 'contents' } });
