/** Call this when a drag ends. Suppresses the click that browsers then fire on the element under the mouse. */
export function swallowClick() {
  const swallow = (event: Event) => event.stopPropagation();
  window.addEventListener('click', swallow, { capture: true });
  setTimeout(() => window.removeEventListener('click', swallow, { capture: true }), 0);
}
