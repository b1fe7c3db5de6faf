import { fail } from './call';
import { now } from './clock';
import { passwordSeed } from './seed/accounts';
import type { Store } from './store';

const MAX_WRONG_TRIES = 5;
/** Milliseconds for which a phone number is locked after too many wrong passwords. */
const LOCK_TIME = 10 * 60_000;

export interface Password {
  phone: string;
  /** The hash of the password, as the app sends it. */
  digest: string;
  wrongTries: number;
  lockedUntil: number;
}

export class Passwords {
  private readonly all: Password[];

  constructor(store: Store) {
    this.all = store.open('passwords', passwordSeed);
  }

  check(phone: string, digest: string) {
    const password = this.all.find(it => it.phone === phone) ?? fail(400, '手机号或密码错误');
    if (password.lockedUntil > now()) fail(400, '密码错误次数过多，请10分钟后再试');
    if (password.digest !== digest) {
      password.wrongTries++;
      if (password.wrongTries % MAX_WRONG_TRIES === 0) password.lockedUntil = now() + LOCK_TIME;
      fail(400, '手机号或密码错误');
    }
    password.wrongTries = 0;
  }
}
