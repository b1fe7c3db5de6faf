import type { ViewProps, ViewStyle } from 'react-native';

/** Also stops the browser from selecting text, scrolling, or opening its context menu. */
export const holdable = {
  props: {
    onStartShouldSetResponder: () => true,
    onResponderTerminationRequest: () => false,
    onContextMenu: (event: Event) => event.preventDefault(),
  } as ViewProps,
  style: { userSelect: 'none', touchAction: 'none', cursor: 'pointer' } as ViewStyle,
};
