import { TextUtils } from '@/vesk_base/utils/text_utils';

/** The message service knows a person by her account's id behind this prefix: her "tid". */
const PREFIX = 'brask_';

/** The account that the platform itself speaks with. */
export const PLATFORM = 'administrator';

export const isPersonTid = (id: string) => id.startsWith(PREFIX);

/** An id that is a tid already stays as it is. */
export const tidOf = (id: string | number) => (isPersonTid(String(id)) ? String(id) : PREFIX + id);

/** The account's id as a text. */
export function bareIdOf(tid: string): string;
export function bareIdOf(tid: string | null | undefined): string | null;
export function bareIdOf(tid: string | null | undefined) {
  return tid?.replaceAll(PREFIX, '') ?? null;
}

/** The account's id; null for a tid that names no account. */
export const accountIdOf = (tid: string | null | undefined) => TextUtils.getIntByStr(bareIdOf(tid));
