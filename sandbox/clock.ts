let offset = 0;

/** The sandbox's time in milliseconds since the epoch. Tests can move it. */
export const now = () => Date.now() + offset;

export function setClock(time: number | null) {
  offset = time === null ? 0 : time - Date.now();
}
