import type { ViewProps, ViewStyle } from 'react-native';

/**
 * For a view that keeps a touch until the finger is lifted: the browser neither selects text, scrolls nor opens its
 * context menu.
 */
export const holdable = {
  props: {
    onStartShouldSetResponder: () => true,
    onResponderTerminationRequest: () => false,
    onContextMenu: (event: Event) => event.preventDefault(),
  } as ViewProps,
  style: { userSelect: 'none', touchAction: 'none', cursor: 'pointer' } as ViewStyle,
};
