import { useEffect } from 'react';

import { keyboard } from '@/platform/input/keyboard';

/** Milliseconds to wait, because the keyboard may close only to be replaced by another type. */
const SETTLING = 200;

/** Removes the focus when the keyboard closes. On Android, the text field keeps it after the back button. */
export function useUnfocusWithKeyboard() {
  useEffect(() => {
    let wasOpen = keyboard.height > 0;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = keyboard.listen(height => {
      if (height > 0) clearTimeout(timer);
      else if (wasOpen) timer = setTimeout(() => keyboard.dismiss(), SETTLING);
      wasOpen = height > 0;
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, []);
}
