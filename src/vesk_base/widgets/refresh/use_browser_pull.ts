import type { RefObject } from 'react';
import type { View } from 'react-native';

import type { Refresher } from './refresher';

/** What the fingers and the mouse of a browser need besides; phones need nothing. */
export function useBrowserPull(
  _frame: RefObject<View | null>,
  _refresher: Refresher,
  _ends: { canRefresh: boolean; canLoad: boolean },
) {}
