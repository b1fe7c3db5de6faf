/** A browser lets a page end its work by itself. */
export const finishBehind = <T>(work: Promise<T>): Promise<T> => work;
