import { CusMsgTemplateBaseEntity } from '../entity/cus_msg_template_base_entity';

/** Stands around a list while the template is still a text. */
const LIST_TAG = '#L#';

const PLACEHOLDER = /\$\{(.*?)\}/g;
/** What would end a JSON text or begin something else in it; escapes that are right stay as they are. */
const UNSAFE = /\\(?:["\\/bfnrt]|u[\da-f]{4})|["\\\p{Cc}]/giu;

/** Fills the templates of messages with the messages' own values. */
export class CusTemplateMsgParseUtil {
  /** `text` is JSON. A value can hold the placeholder of a later one, but it never leaves its own JSON text. */
  static judgeAndReplace(text: string, params: Record<string, unknown>): string {
    let result = text;
    for (const [placeholder, name] of text.matchAll(PLACEHOLDER))
      result = result.split(placeholder).join(textOf(Object.hasOwn(params, name!) ? params[name!] : null));
    return result.replaceAll(`"${LIST_TAG}`, '').replaceAll(`${LIST_TAG}"`, '');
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

function textOf(value: unknown): string {
  if (value === null || value === undefined) return '';
  if (Array.isArray(value)) return LIST_TAG + withoutTags(JSON.stringify(value)) + LIST_TAG;
  const text = typeof value === 'object' ? JSON.stringify(value) : String(value);
  return withoutTags(
    text
      .replaceAll('\n', '')
      .replace(UNSAFE, found => (found.length > 1 ? found : JSON.stringify(found).slice(1, -1))),
  );
}

const withoutTags = (json: string) => json.replace(/#(?=L#)/g, '\\u0023');
