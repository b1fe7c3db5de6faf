import type { ViewProps, ViewStyle } from 'react-native';

/** For a view that keeps a finger until it is lifted, however long it stays and wherever it goes. */
export const holdable: { props: ViewProps; style: ViewStyle } = {
  props: { onStartShouldSetResponder: () => true, onResponderTerminationRequest: () => false },
  style: {},
};
