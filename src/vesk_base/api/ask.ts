import type { Api, StartWith } from '@/wexa_http/api';
import type { HttpData } from '@/wexa_http/http_data';

import { ToastUtil } from '../utils/toast_util';
import { NO_REASON } from './no_reason';

export interface AskOptions {
  /** True shows no toast when the call fails. */
  quiet?: boolean;
}

export type AskWith<P> = object extends P
  ? [params?: P, options?: AskOptions]
  : [params: P, options?: AskOptions];

/**
 * The toast's text for a failed call. A reply without a known envelope has raw JSON as its message: show a generic
 * text.
 */
const reasonOf = ({ isRefused, message }: HttpData<unknown>) =>
  isRefused && /^({|$)/.test(message) ? NO_REASON : message;

/** Calls an endpoint and shows a toast when it fails. A cancelled call counts as failed, but shows no toast. */
export async function ask<D, P extends object>(
  api: Api<D, P>,
  ...[params, options]: AskWith<NoInfer<P>>
): Promise<HttpData<D>> {
  const reply = await api.start(...([params] as StartWith<P>));
  if (reply.cancel) Object.assign(reply, { success: false, result: null });
  else if (!reply.success && !options?.quiet) ToastUtil.showNegativeToast(reasonOf(reply));
  return reply;
}
