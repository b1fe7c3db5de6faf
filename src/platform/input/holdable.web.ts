import type { ViewProps, ViewStyle } from 'react-native';

/** As on phones, and the browser neither selects text, scrolls nor opens its context menu. */
export const holdable = {
  props: {
    onStartShouldSetResponder: () => true,
    onResponderTerminationRequest: () => false,
    onContextMenu: (event: Event) => event.preventDefault(),
  } as ViewProps,
  style: { userSelect: 'none', touchAction: 'none', cursor: 'pointer' } as ViewStyle,
};
