const KEYS: Record<string, string> = { link: 'Enter', checkbox: ' ', radio: ' ', switch: ' ', tab: ' ' };

/**
 * Lets the user press an element with the keyboard if only its `role` makes it a link or a checkbox. Browsers do that
 * only for native links and checkboxes.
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
