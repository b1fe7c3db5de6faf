import type { PlaceKeeperProps } from './place_keeper_types';

/** On phones, lists keep their scroll position without help. */
export const PlaceKeeper = ({ children }: PlaceKeeperProps) => children;
