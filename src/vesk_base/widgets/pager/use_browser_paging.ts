import type { RefObject } from 'react';
import type { View, ViewStyle } from 'react-native';

/** Only needed in browsers, see `use_browser_paging.web.ts`. */
export const OWN_LAYER: ViewStyle = {};

/** Only needed in browsers, see `use_browser_paging.web.ts`. */
export function useBrowserPaging(
  _frame: RefObject<View | null>,
  _isEnabled: boolean,
  _isUpAndDown: boolean,
  _onStep: (step: 1 | -1, distance: number) => void,
) {}
