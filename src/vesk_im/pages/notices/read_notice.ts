import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { LogUtil } from '@/platform/log_util';

import { CustomMessageUtil, paramsOf } from '../../utils/custom_message_util';

/** What `read` makes of a notice of one of the types; null for other messages and for what cannot be read. */
export function readNotice<T>(
  message: MessageEntity,
  types: string[],
  read: (params: Record<string, unknown>, type: string) => T,
): T | null {
  const content = CustomMessageUtil.read(message);
  const type = CustomMessageUtil.getCustomMessageType(content);
  const params = content && paramsOf(content);
  if (!params || !types.includes(type)) return null;
  try {
    return read(params, type);
  } catch (error) {
    LogUtil.v(error, { tag: 'VeskIM' });
    return null;
  }
}
