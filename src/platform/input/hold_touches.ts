import type { View } from 'react-native';

/** Keeps a finger's moves on a view from the browser while `isHeld`. Phones hand a drag to one owner anyway. */
export const holdTouches = (_view: View, _isHeld: () => boolean) => () => {};
