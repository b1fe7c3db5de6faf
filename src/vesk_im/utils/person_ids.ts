import { TextUtils } from '@/vesk_base/utils/text_utils';

/** A user's id at the message service, the "tid", is this prefix and the id of the account. */
const PREFIX = 'brask_';

/** The account that sends the platform's own messages. */
export const PLATFORM = 'administrator';

export const isPersonTid = (id: string) => id.startsWith(PREFIX);

/** Returns a tid unchanged. */
export const tidOf = (id: string | number) => (isPersonTid(String(id)) ? String(id) : PREFIX + id);

/** The account's id as a string. */
export function bareIdOf(tid: string): string;
export function bareIdOf(tid: string | null | undefined): string | null;
export function bareIdOf(tid: string | null | undefined) {
  return tid?.replaceAll(PREFIX, '') ?? null;
}

/** The account's id as a number. Null for technical accounts, such as the platform's. */
export const accountIdOf = (tid: string | null | undefined) => TextUtils.getIntByStr(bareIdOf(tid));
