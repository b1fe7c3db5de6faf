import { useSyncExternalStore } from 'react';

import { keyboard } from '@/platform/input/keyboard';

/** How much of the window the keyboard covers. Renders again when that changes. */
export const useKeyboardHeight = () => useSyncExternalStore(keyboard.listen, () => keyboard.height);
