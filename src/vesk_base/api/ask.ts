import type { Api, StartWith } from '@/wexa_http/api';
import type { HttpData } from '@/wexa_http/http_data';

import { ToastUtil } from '../utils/toast_util';
import { NO_REASON } from './no_reason';

interface AskOptions {
  /** The user does not read of a refusal. */
  quiet?: boolean;
}

export type AskWith<P> = object extends P
  ? [params?: P, options?: AskOptions]
  : [params: P, options?: AskOptions];

/** The message of a reply in a foreign form is that whole reply, which is not for people. */
const reasonOf = ({ isRefused, message }: HttpData<unknown>) =>
  isRefused && /^({|$)/.test(message) ? NO_REASON : message;

/** Starts an endpoint, and tells the user why it fails. A call that was cancelled is no success, and tells nothing. */
export async function ask<D, P extends object>(
  api: Api<D, P>,
  ...[params, options]: AskWith<NoInfer<P>>
): Promise<HttpData<D>> {
  const reply = await api.start(...([params] as StartWith<P>));
  if (reply.cancel) Object.assign(reply, { success: false, result: null });
  else if (!reply.success && !options?.quiet) ToastUtil.showNegativeToast(reasonOf(reply));
  return reply;
}
