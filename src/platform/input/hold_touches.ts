import type { View } from 'react-native';

/**
 * Stops the browser from handling touch moves on a view while `isHeld` returns true. Not needed on phones, where only
 * one view receives a drag.
 */
export const holdTouches = (_view: View, _isHeld: () => boolean) => () => {};
