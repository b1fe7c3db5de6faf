import { CheckUtil } from '@/vesk_base/utils/check_util';

import { ExpressionUtil } from './expression_util';

/** A part of a text. A `timeout` is a waiting time, which begins with the code of its colour, such as "#CTM#". */
export interface SpecialSpan {
  kind: 'text' | 'emoji' | 'brackets' | 'link' | 'timeout';
  /** The original characters, which begin at `start`. */
  source: string;
  start: number;
  /**
   * The part without its brackets or codes, for example the name of an emoji, or the visible text of a waiting time.
   */
  content: string;
}

const TOKEN_FLAGS = /\[|#CT[LMH]#/g;
const ALL_FLAGS = /https?:\/\/|www\.|\[|#CT[LMH]#/g;

/**
 * Splits a text into its parts. A bracket that is not closed, or a colour code without an end, counts as plain text.
 */
export function splitSpecialText(text: string, { recognizeLinks = false } = {}): SpecialSpan[] {
  const spans: SpecialSpan[] = [];
  const flags = new RegExp(recognizeLinks ? ALL_FLAGS : TOKEN_FLAGS);
  // Avoids a search to the end of the text for each unclosed bracket, which would take quadratic time.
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
