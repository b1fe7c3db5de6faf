/** A browser lets nobody remove the cookies of another site. */
export const clearWebCookies = async () => {};
