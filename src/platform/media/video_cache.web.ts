/** Browsers limit their cache themselves. */
export async function limitVideoCache() {}
