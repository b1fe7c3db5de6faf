const KEYS: Record<string, string> = { link: 'Enter', checkbox: ' ', radio: ' ', switch: ' ', tab: ' ' };

/**
 * Lets the keyboard press elements that are a link or a checkbox only by their `role`. Browsers handle keys only for
 * native ones.
 */
export function pressByRoleKeys() {
  const onKeyDown = (event: KeyboardEvent) => {
    const target = event.target as HTMLElement;
    const isNative = target.matches('a[href], button, input');
    if (isNative || KEYS[target.getAttribute('role') ?? ''] !== event.key) return;
    event.preventDefault();
    target.click();
  };
  // In the capture phase, since pressable views stop the propagation of the event.
  document.addEventListener('keydown', onKeyDown, true);
}
