import type { Store } from '../store';

/** Something that one person's app is to hear of. */
export interface Notice {
  /** Counts the person's notices; those that only concern the moment have none. */
  no?: number;
  name: string;
  payload?: unknown;
}

/** Who has been away for longer reads the rest in the chats. */
const LIMIT = 5000;

interface Mailbox {
  last: number;
  notices: Notice[];
}

/** Keeps what each person's app has to hear, until it comes back for it. */
export class Mailboxes {
  private readonly boxes: Record<string, Mailbox>;
  /** How to reach the apps that are connected now. */
  private readonly readers = new Map<string, (notice: Notice) => void>();

  constructor(store: Store) {
    this.boxes = store.open('im_mailboxes', () => ({}));
  }

  /** From now on `reader` gets the person's notices. */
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

  /** Reaches only an app that is connected. */
  tell(userID: string, name: string, payload?: unknown) {
    this.readers.get(userID)?.({ name, payload });
  }

  private of(userID: string): Mailbox {
    return (this.boxes[userID] ??= { last: 0, notices: [] });
  }
}
