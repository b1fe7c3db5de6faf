/** Phones have no address bar. */
export async function openDevAddress() {}
