/** A browser sees to that itself. */
export async function limitFilmCache() {}
