import { TIMED_OUT } from '../../api/no_reason';
import { ToastUtil } from '../../utils/toast_util';
import { PopType } from './loading_progress';
import { type LoadingOptions, openLoading } from './open_loading';

interface Options extends LoadingOptions {
  /** True shows a toast if the overlay times out. For callers that drop a late result. */
  tellsTimeout?: boolean;
}

/**
 * Shows a loading overlay while `work` runs, and returns its result. Returns null if the user closes the overlay or if
 * it times out before that.
 */
export async function underLoading<T>(
  work: Promise<T>,
  { tellsTimeout = false, ...look }: Options = {},
): Promise<T | null> {
  const loading = openLoading(look);
  const closed = loading.closed.then(cause => {
    if (tellsTimeout && cause === PopType.byTimeOut) ToastUtil.showNegativeToast(TIMED_OUT);
    return null;
  });
  try {
    return await Promise.race([work, closed]);
  } finally {
    loading.close();
  }
}
