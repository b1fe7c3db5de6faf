import { createHmac, randomBytes } from 'node:crypto';

import { fail } from '../call';
import { now } from '../clock';
import type { Store } from '../store';

/** Milliseconds for which a signature is valid. */
const VALIDITY = 7 * 86_400_000;

interface Ticket {
  userID: string;
  /** `expire` raises the account's generation, which invalidates all signatures of earlier generations. */
  generation: number;
  expires: number;
}

/** The signatures with which users sign in to the chat service. The platform issues them. */
export class Signatures {
  private readonly secret: { key: string };
  private readonly generations: Record<string, number>;

  constructor(store: Store) {
    this.secret = store.open('im_secret', () => ({ key: randomBytes(32).toString('hex') }));
    this.generations = store.open('im_generations', () => ({}));
  }

  issue(userID: string): string {
    const ticket: Ticket = { userID, generation: this.generationOf(userID), expires: now() + VALIDITY };
    const text = Buffer.from(JSON.stringify(ticket)).toString('base64url');
    return `${text}.${this.sign(text)}`;
  }

  /** Invalidates all signatures of the account, as if they had expired. */
  expire(userID: string) {
    this.generations[userID] = this.generationOf(userID) + 1;
  }

  /** Refuses a signature that was not issued for the account. Does not check whether it has expired. */
  check(userID: string, signature: string) {
    const ticket = this.read(signature) ?? fail(70003, 'The signature is not genuine');
    if (ticket.userID !== userID) fail(70013, 'The signature is for another account');
  }

  isValid(userID: string, signature: string): boolean {
    const ticket = this.read(signature);
    return ticket?.generation === this.generationOf(userID) && ticket.expires > now();
  }

  private read(signature: string): Ticket | null {
    const [text = '', seal] = signature.split('.');
    if (seal !== this.sign(text)) return null;
    return JSON.parse(Buffer.from(text, 'base64url').toString()) as Ticket;
  }

  private generationOf(userID: string) {
    return this.generations[userID] ?? 0;
  }

  private sign(text: string) {
    return createHmac('sha256', this.secret.key).update(text).digest('base64url');
  }
}
