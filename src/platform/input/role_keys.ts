/** Only browsers need this. */
export const pressByRoleKeys = () => {};
