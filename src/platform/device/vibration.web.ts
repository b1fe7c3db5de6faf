/** A browser complains of a page that vibrates before its first tap. */
export function vibrate(milliseconds: number) {
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(milliseconds);
}
