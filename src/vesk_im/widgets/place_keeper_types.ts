import type { ReactNode } from 'react';

export interface PlaceKeeperProps {
  rows: readonly unknown[];
  /** The list that shows `rows`. */
  children: ReactNode;
}
