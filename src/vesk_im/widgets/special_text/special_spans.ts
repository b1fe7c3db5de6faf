import { CheckUtil } from '@/vesk_base/utils/check_util';

import { ExpressionUtil } from './expression_util';

/** A piece of a text that carries emoji, links and marks of its own. */
export interface SpecialSpan {
  kind: 'text' | 'emoji' | 'brackets' | 'link' | 'timeout';
  /** As it stands in the text, where it begins at `start`. */
  source: string;
  start: number;
  /** What stands between the flags: the emoji's name, or what a reader of the mark is shown. */
  content: string;
}

const TOKEN_FLAGS = /\[|#CT[LMH]#/g;
const ALL_FLAGS = /https?:\/\/|www\.|\[|#CT[LMH]#/g;

/** Cuts a text into its pieces. A flag without its end is a piece of plain text for itself. */
export function splitSpecialText(text: string, { recognizeLinks = false } = {}): SpecialSpan[] {
  const spans: SpecialSpan[] = [];
  const flags = new RegExp(recognizeLinks ? ALL_FLAGS : TOKEN_FLAGS);
  // Looked up once: a text full of open brackets would be searched to its end for each of them.
  const lastBracket = text.lastIndexOf(']');
  const lastSpace = text.lastIndexOf(' ');
  let done = 0;
  const add = (kind: SpecialSpan['kind'], end: number, content = '') => {
    if (end > done) spans.push({ kind, source: text.slice(done, end), start: done, content });
    done = end;
  };

  for (let match = flags.exec(text); match; match = flags.exec(text)) {
    const [flag] = match;
    const from = match.index + flag.length;
    add('text', match.index);
    if (flag === '[' && from <= lastBracket) {
      const end = text.indexOf(']', from);
      const name = text.slice(from, end).replaceAll('[', '');
      add(ExpressionUtil.has(name) ? 'emoji' : 'brackets', end + 1, name);
    } else if (flag[0] === '#' && from <= lastSpace) {
      const end = text.indexOf(' ', from);
      add('timeout', end + 1, text.slice(from, end));
    } else if (!'[#'.includes(flag[0]!) && from < text.length) {
      const end = endOfLink(text, from);
      add('link', end, text.slice(from, end));
    } else {
      add('text', from);
    }
    flags.lastIndex = done;
  }
  add('text', text.length);
  return spans;
}

const endsLink = (sign: string) =>
  sign === ' ' || CheckUtil.isContainsChinese(sign) || CheckUtil.isContainsDoubleChars(sign);

function endOfLink(text: string, from: number) {
  let end = from;
  while (end < text.length && !endsLink(text[end]!)) end++;
  return end;
}
