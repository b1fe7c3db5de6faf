/** Phones press by touch. */
export const pressByRoleKeys = () => {};
