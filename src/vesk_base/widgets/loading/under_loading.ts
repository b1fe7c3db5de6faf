import { openLoading } from './open_loading';

/**
 * Covers the page on top while something is under way. Answers null when the user waits no longer: she has stepped
 * back, or it takes too long.
 */
export async function underLoading<T>(work: Promise<T>, msg?: string): Promise<T | null> {
  const loading = openLoading({ msg });
  try {
    return await Promise.race([work, loading.closed.then(() => null)]);
  } finally {
    loading.close();
  }
}
