import { useEffect } from 'react';

import { keyboard } from '@/platform/input/keyboard';

/** Milliseconds; one keyboard may give way to another. */
const SETTLING = 200;

/** Ends the editing when the keyboard closes. Android's back key leaves the focus where it is. */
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
