/** Browsers show it on the icon of an installed page, if at all. */
export const setAppBadge = async (count: number): Promise<unknown> => navigator.setAppBadge?.(count);
