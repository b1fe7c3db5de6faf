/** Browsers log an error if a page vibrates before the user's first tap. */
export function vibrate(milliseconds: number) {
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(milliseconds);
}
