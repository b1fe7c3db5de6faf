import { type Field, text } from '@/vesk_base/entity/record';
import { realText } from '@/vesk_base/utils/real_text';

/** A number that the servers send and expect as text. An empty text counts as 0. */
const numberAsText = (form: RegExp, write: (value: number) => string): Field<number> => ({
  read(value) {
    const digits = text.read(value);
    if (digits && !form.test(digits)) throw new TypeError(`"${digits}" is no number`);
    return Number(digits);
  },
  write,
});

export const intAsText = numberAsText(/^[+-]?\d+$/, String);
export const realAsText = numberAsText(/^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i, realText);
