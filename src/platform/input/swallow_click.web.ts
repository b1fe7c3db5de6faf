/** Call it when a drag ends: a browser takes the end of a mouse's drag for a click on what lies below. */
export function swallowClick() {
  const swallow = (event: Event) => event.stopPropagation();
  window.addEventListener('click', swallow, { capture: true });
  setTimeout(() => window.removeEventListener('click', swallow, { capture: true }), 0);
}
