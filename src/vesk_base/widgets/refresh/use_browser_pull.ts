import type { RefObject } from 'react';
import type { View } from 'react-native';

import type { Refresher } from './refresher';

/** Only needed in browsers, see `use_browser_pull.web.ts`. */
export function useBrowserPull(
  _frame: RefObject<View | null>,
  _refresher: Refresher,
  _ends: { canRefresh: boolean; canLoad: boolean },
) {}
