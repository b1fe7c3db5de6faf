import { randomInt } from 'node:crypto';

import { fail } from './call';
import { now } from './clock';
import type { Store } from './store';

/** Milliseconds for which a code is valid. */
const VALIDITY = 5 * 60_000;
const MAX_WRONG_TRIES = 5;

interface Code {
  code: string;
  expires: number;
  wrongTries: number;
}

const checkNumber = (phone: string) => /^1\d{10}$/.test(phone) || fail(400, '请输入正确的手机号');

/** The verification codes of text messages. The sandbox prints them, and `/_test/sms` returns them. */
export class SmsCodes {
  /** By phone number. */
  private readonly codes: Record<string, Code>;

  constructor(
    store: Store,
    private readonly print: (line: string) => void,
  ) {
    this.codes = store.open('sms_codes', () => ({}));
  }

  /** Creates a code and returns its text message. An earlier code for this number becomes invalid. */
  send(phone: string): string {
    checkNumber(phone);
    const code = String(randomInt(100_000, 1_000_000));
    this.codes[phone] = { code, expires: now() + VALIDITY, wrongTries: 0 };
    const message = `【Terravo】您的验证码是${code}，5分钟内有效。`;
    this.print(`短信 ${phone} ${message}`);
    return message;
  }

  sentTo(phone: string): string | null {
    return this.codes[phone]?.code ?? null;
  }

  /** Accepts only the latest code, and only once. */
  check(phone: string, code: string) {
    checkNumber(phone);
    const sent = Object.hasOwn(this.codes, phone) ? this.codes[phone] : undefined;
    if (!sent || sent.expires <= now() || sent.wrongTries >= MAX_WRONG_TRIES)
      return fail(400, '验证码已失效，请重新获取');
    if (sent.code !== code) {
      sent.wrongTries++;
      fail(400, '验证码错误，请重新输入');
    }
    delete this.codes[phone];
  }
}
