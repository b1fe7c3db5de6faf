import type { RefObject } from 'react';
import type { View, ViewStyle } from 'react-native';

/** On phones each view moves without being drawn anew. */
export const OWN_LAYER: ViewStyle = {};

/** Phones have no wheel, and their lists leave the finger to the pager without help. */
export function useBrowserPaging(
  _frame: RefObject<View | null>,
  _isEnabled: boolean,
  _isUpAndDown: boolean,
  _onStep: (step: 1 | -1, distance: number) => void,
) {}
