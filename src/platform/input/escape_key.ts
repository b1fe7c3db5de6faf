/** Phones have a way back instead. */
export const listenToEscape = (_listener: () => void) => () => {};
