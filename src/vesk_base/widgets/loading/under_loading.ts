import { type LoadingOptions, openLoading } from './open_loading';

/**
 * Shows a loading overlay while `work` runs, and returns its result. Returns null if the user closes the overlay or if
 * it times out before that.
 */
export async function underLoading<T>(work: Promise<T>, look?: LoadingOptions): Promise<T | null> {
  const loading = openLoading(look);
  try {
    return await Promise.race([work, loading.closed.then(() => null)]);
  } finally {
    loading.close();
  }
}
