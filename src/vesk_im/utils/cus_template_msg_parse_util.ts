import { CusMsgTemplateBaseEntity } from '../entity/chat/cus_msg_template_base_entity';

const PLACEHOLDER = /\$\{(.*?)\}/g;
/** What would end a JSON text or begin something else in it; escapes that are right stay as they are. */
const UNSAFE = /\\(?:["\\/bfnrt]|u[\da-f]{4})|["\\\p{Cc}]/giu;
/** Letters; a message has a few thousand at most. */
const LONGEST = 50_000;

/** Fills the templates of messages with the messages' own values. */
export class CusTemplateMsgParseUtil {
  /**
   * `text` is JSON. A list takes the place of a text that is nothing but its placeholder. A value can hold the
   * placeholder of a later one, but it never leaves its own JSON text.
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

  /** Null for what cannot be read or drawn. */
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

/** Peers write the values. A short message whose values name one another again and again would fill the phone's memory. */
function replace(text: string, placeholder: string, value: string) {
  const parts = text.split(placeholder);
  if (text.length + (parts.length - 1) * value.length > LONGEST) throw new RangeError('The card is too long');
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
