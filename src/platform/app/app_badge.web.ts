/** Only some browsers support this, and only for installed web apps. */
export const setAppBadge = async (count: number): Promise<unknown> => navigator.setAppBadge?.(count);
