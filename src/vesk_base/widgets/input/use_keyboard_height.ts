import { useSyncExternalStore } from 'react';

import { keyboard } from '@/platform/input/keyboard';

/** The height of the window that the keyboard covers. Renders again when it changes. */
export const useKeyboardHeight = () => useSyncExternalStore(keyboard.listen, () => keyboard.height);
