/** Call this when a drag ends. Browsers fire a click on the element under the mouse then, which this ignores. */
export function swallowClick() {
  const swallow = (event: Event) => event.stopPropagation();
  window.addEventListener('click', swallow, { capture: true });
  setTimeout(() => window.removeEventListener('click', swallow, { capture: true }), 0);
}
