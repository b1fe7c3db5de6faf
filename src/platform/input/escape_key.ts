/** Phones have no such key. */
export const listenToEscape = (_listener: () => void) => () => {};
