/** Browsers do not allow a page to delete the cookies of other sites. */
export const clearWebCookies = async () => {};
