import { StyleSheet, View } from 'react-native';

import type { TouchFilterProps } from './touch_filter_types';

/**
 * Asks `mayPress` about each touch before the views inside get it, and suppresses a press by becoming the responder
 * itself. `display: contents` leaves it without a native view: lists inside a native responder do not scroll.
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
