import type { ViewProps, ViewStyle } from 'react-native';

/** A browser would select text, scroll, or open its own menu. */
export const holdable = {
  props: {
    onStartShouldSetResponder: () => true,
    onResponderTerminationRequest: () => false,
    onContextMenu: (event: Event) => event.preventDefault(),
  } as ViewProps,
  style: { userSelect: 'none', touchAction: 'none', cursor: 'pointer' } as ViewStyle,
};
