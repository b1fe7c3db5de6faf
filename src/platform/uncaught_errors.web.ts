/** A browser logs them and goes on. */
export function surviveUncaughtErrors() {}
