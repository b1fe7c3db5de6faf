import { CusMsgTemplateBaseEntity } from '../entity/chat/cus_msg_template_base_entity';

const PLACEHOLDER = /\$\{(.*?)\}/g;
/** Characters that have to be escaped in a JSON string. Matches valid escape sequences as a whole, to keep them. */
const UNSAFE = /\\(?:["\\/bfnrt]|u[\da-f]{4})|["\\\p{Cc}]/giu;
/** The maximum length of a filled template. Real ones have a few thousand characters at most. */
const MAX_LENGTH = 50_000;

/** Fills message templates with the values of a message. */
export class CusTemplateMsgParseUtil {
  /**
   * Replaces the placeholders in the JSON `text`. If a string consists only of the placeholder of an array, the array
   * replaces the whole string. No value can break out of its JSON string.
   */
  static judgeAndReplace(text: string, params: Record<string, unknown>): string {
    let result = text;
    for (const [placeholder, name] of text.matchAll(PLACEHOLDER)) {
      const value = Object.hasOwn(params, name!) ? params[name!] : null;
      if (Array.isArray(value)) result = replace(result, `"${placeholder}"`, JSON.stringify(value));
      result = replace(result, placeholder, textOf(value));
    }
    return result;
  }

  /** Returns null if the result is invalid, or has a layout that this version of the app does not know. */
  static render(template: object, params: Record<string, unknown>): CusMsgTemplateBaseEntity | null {
    try {
      const text = CusTemplateMsgParseUtil.judgeAndReplace(JSON.stringify(template), params);
      const card = CusMsgTemplateBaseEntity.fromJson(JSON.parse(text));
      return card.isSupported ? card : null;
    } catch {
      return null;
    }
  }
}

/** Limits the length: values from other users may contain each other's placeholders, and grow until memory runs out. */
function replace(text: string, placeholder: string, value: string) {
  const parts = text.split(placeholder);
  if (text.length + (parts.length - 1) * value.length > MAX_LENGTH)
    throw new RangeError('The card is too long');
  return parts.join(value);
}

function textOf(value: unknown): string {
  if (value === null || value === undefined) return '';
  if (typeof value === 'object') return escape(JSON.stringify(value));
  return String(value)
    .replaceAll('\n', '')
    .replace(UNSAFE, found => (found.length > 1 ? found : escape(found)));
}

const escape = (text: string) => JSON.stringify(text).slice(1, -1);
