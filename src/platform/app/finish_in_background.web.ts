/** Browsers let a page finish its work in the background. */
export const finishInBackground = <T>(work: Promise<T>): Promise<T> => work;
