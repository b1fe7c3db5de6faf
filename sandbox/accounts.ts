import { randomBytes } from 'node:crypto';

import { type Account, accountSeed } from './seed/accounts';
import type { Store } from './store';

export type { Account };

/** Ids up to this one are reserved for the people of the seed data, most of whom have no account. */
const LAST_SEEDED_ID = 10_000;

/** The user accounts and their sessions. */
export class Accounts {
  readonly all: Account[];
  /** User ids by session token. */
  private readonly sessions: Record<string, number>;

  constructor(store: Store) {
    this.all = store.open('accounts', accountSeed);
    this.sessions = store.open('sessions', () => ({}));
  }

  named(account: string): Account | null {
    return this.all.find(it => it.account === account) ?? null;
  }

  /** Finds the account with this phone number, or creates one. */
  ofPhone(phone: string): Account {
    return this.all.find(it => it.phone === phone) ?? this.register(phone);
  }

  ofSession(token: unknown): Account | null {
    const id = typeof token === 'string' && Object.hasOwn(this.sessions, token) ? this.sessions[token] : null;
    return this.all.find(it => it.id === id) ?? null;
  }

  /** Starts a session for the account and returns its token. */
  signIn({ id }: Account): string {
    const token = randomBytes(24).toString('base64url');
    this.sessions[token] = id;
    return token;
  }

  signOut(token: string) {
    delete this.sessions[token];
  }

  /** Ends all sessions of the account, as if they had expired. */
  expire({ id }: Account) {
    for (const [token, userId] of Object.entries(this.sessions))
      if (userId === id) delete this.sessions[token];
  }

  private register(phone: string): Account {
    const id = Math.max(LAST_SEEDED_ID, ...this.all.map(it => it.id)) + 1;
    const name = `用户${phone.slice(-4)}`;
    const avatar = '{storage}avatars/newcomer.webp';
    const account = {
      id,
      account: phone,
      name,
      avatar,
      phone,
      tid: `brask_${id}`,
      userType: 1,
      roleVOList: [],
    };
    this.all.push(account);
    return account;
  }
}

export const isStaff = ({ roleVOList }: Account) => !!roleVOList?.length;
