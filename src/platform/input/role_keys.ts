/** Does nothing: only browsers need this. */
export const pressByRoleKeys = () => {};
