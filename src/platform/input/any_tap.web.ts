/**
 * Reports each click that bubbles up from inside the view.
 */
export const listenToTaps = (onTap: () => void): object => ({ onClick: onTap });
