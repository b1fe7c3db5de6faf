import { type LoadingOptions, openLoading } from './open_loading';

/**
 * Covers the page that waits, or else the one on top, while something is under way. Answers null when the user waits
 * no longer: she has stepped back, or it takes too long.
 */
export async function underLoading<T>(work: Promise<T>, look?: LoadingOptions): Promise<T | null> {
  const loading = openLoading(look);
  try {
    return await Promise.race([work, loading.closed.then(() => null)]);
  } finally {
    loading.close();
  }
}
