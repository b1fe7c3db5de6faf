import { StyleSheet, View } from 'react-native';

import type { TouchFilterProps } from './touch_filter_types';

/**
 * Hears of each finger before the views inside do. To take a press from them it becomes the responder in their
 * place. `display: contents` leaves it without a native view: below one that responds, no list would scroll.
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
