import type { Store } from '../store';

/** An event that the chat service sends to a user's app. */
export interface Notice {
  /** The number of the notice in the user's mailbox; undefined if it is only sent to a connected app and not stored. */
  no?: number;
  name: string;
  payload?: unknown;
}

/** Number of notices stored for each user. If an app has missed more than this, it loads the rest from the chats. */
const LIMIT = 5000;

interface Mailbox {
  last: number;
  notices: Notice[];
}

/** Sends notices to the connected apps, and stores them for apps that reconnect later. */
export class Mailboxes {
  private readonly boxes: Record<string, Mailbox>;
  /** The callbacks of the connected apps, by user. */
  private readonly readers = new Map<string, (notice: Notice) => void>();

  constructor(store: Store) {
    this.boxes = store.open('im_mailboxes', () => ({}));
  }

  /** From now on `reader` gets the user's notices. */
  attend(userID: string, reader: (notice: Notice) => void) {
    this.readers.set(userID, reader);
  }

  abandon(userID: string, reader: (notice: Notice) => void) {
    if (this.readers.get(userID) === reader) this.readers.delete(userID);
  }

  isAttended(userID: string) {
    return this.readers.has(userID);
  }

  /** The number of the newest notice. */
  last(userID: string): number {
    return this.of(userID).last;
  }

  since(userID: string, no: number): Notice[] {
    return this.of(userID).notices.filter(it => it.no! > no);
  }

  post(userID: string, name: string, payload?: unknown) {
    const box = this.of(userID);
    const notice = { no: ++box.last, name, payload };
    box.notices.push(notice);
    if (box.notices.length > LIMIT) box.notices.shift();
    this.readers.get(userID)?.(notice);
  }

  /** Sends a notice that is not stored, so only a connected app gets it. */
  tell(userID: string, name: string, payload?: unknown) {
    this.readers.get(userID)?.({ name, payload });
  }

  private of(userID: string): Mailbox {
    return (this.boxes[userID] ??= { last: 0, notices: [] });
  }
}
