import type { ReactNode } from 'react';

export { StatusBar } from 'react-native';

export const StatusBarArea = ({ children }: { children: ReactNode }) => children;
