import type { ReactNode } from 'react';
import { initialWindowMetrics, SafeAreaListener } from 'react-native-safe-area-context';

/** How far the system's own parts reach into the window, for what cannot use the hook. */
export const safeArea = { top: 0, bottom: 0, ...initialWindowMetrics?.insets };

/** Android may not know them yet when the app starts, so the root of the app keeps them up to date. */
export const SafeAreaWatch = ({ children }: { children: ReactNode }) => (
  <SafeAreaListener onChange={({ insets }) => Object.assign(safeArea, insets)}>{children}</SafeAreaListener>
);
