/** Calls `listener` when Escape is pressed, unless an input method uses the key. */
export function listenToEscape(listener: () => void) {
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key === 'Escape' && !event.isComposing) listener();
  };
  document.addEventListener('keydown', onKeyDown);
  return () => document.removeEventListener('keydown', onKeyDown);
}
