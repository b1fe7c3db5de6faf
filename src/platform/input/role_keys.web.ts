const KEYS: Record<string, string> = { link: 'Enter', checkbox: ' ', radio: ' ', switch: ' ', tab: ' ' };

/** Lets the keyboard press what looks like a link or a tick but is none to the browser. */
export function pressByRoleKeys() {
  const onKeyDown = (event: KeyboardEvent) => {
    const target = event.target as HTMLElement;
    const isNative = target.matches('a[href], button, input');
    if (isNative || KEYS[target.getAttribute('role') ?? ''] !== event.key) return;
    event.preventDefault();
    target.click();
  };
  // On its way down: what can be pressed keeps the event to itself.
  document.addEventListener('keydown', onKeyDown, true);
}
