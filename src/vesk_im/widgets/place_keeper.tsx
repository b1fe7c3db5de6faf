import type { PlaceKeeperProps } from './place_keeper_types';

/** The lists of phones keep the reader's place by themselves. */
export const PlaceKeeper = ({ children }: PlaceKeeperProps) => children;
