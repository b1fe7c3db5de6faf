import type { ReactNode } from 'react';
import { initialWindowMetrics, SafeAreaListener } from 'react-native-safe-area-context';

/** How far the system's bars reach into the window, for code that cannot use the hook. */
export const safeArea = { top: 0, bottom: 0, ...initialWindowMetrics?.insets };

/** Keeps `safeArea` up to date, since Android may not know the values yet when the app starts. Wraps the whole app. */
export const SafeAreaWatch = ({ children }: { children: ReactNode }) => (
  <SafeAreaListener onChange={({ insets }) => Object.assign(safeArea, insets)}>{children}</SafeAreaListener>
);
