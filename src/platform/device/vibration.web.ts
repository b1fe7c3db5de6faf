/** Does nothing before the user's first tap, since browsers would log an error. */
export function vibrate(milliseconds: number) {
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(milliseconds);
}
