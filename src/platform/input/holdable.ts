import type { ViewProps, ViewStyle } from 'react-native';

/** For a view that keeps a touch until the finger is lifted, however long that takes and wherever the finger moves. */
export const holdable: { props: ViewProps; style: ViewStyle } = {
  props: { onStartShouldSetResponder: () => true, onResponderTerminationRequest: () => false },
  style: {},
};
