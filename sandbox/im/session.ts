import type { WebSocket } from 'ws';

import type { Chat } from './chat_book';
import type { Notice } from './mailboxes';
import type { MessageService } from './message_service';

/** Milliseconds in which changed chats are collected, to send them in one notice. */
const PAUSE = 50;

/** The connection of an app, which gets the notices for its user. */
export class Session {
  private readonly known: Set<string>;
  private readonly changed = new Map<string, Chat>();
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly im: MessageService,
    readonly userID: string,
    readonly tell: (notice: Notice) => void,
    private readonly socket: WebSocket,
  ) {
    this.known = new Set(im.book.chatsOf(userID).map(it => it.id));
    im.mailboxes.attend(userID, tell);
  }

  /** Closes the connection after the notices on their way have been sent. */
  hangUp() {
    this.end();
    this.socket.close();
  }

  /** Breaks the connection at once, like a lost network. */
  cut() {
    this.end();
    this.socket.terminate();
  }

  end() {
    clearTimeout(this.timer);
    this.im.mailboxes.abandon(this.userID, this.tell);
  }

  change(chat: Chat) {
    this.changed.set(chat.id, chat);
    this.timer ??= setTimeout(() => this.tellChanges(), PAUSE);
  }

  private tellChanges() {
    this.timer = undefined;
    const { book } = this.im;
    const chats = [...this.changed.values()].filter(it => book.entry(it));
    this.changed.clear();
    const tell = (name: string, some: Chat[]) =>
      some.length && this.tell({ name, payload: some.map(it => book.showConversation(it)) });
    const fresh = chats.filter(it => !this.known.has(it.id));
    tell('onNewConversation', fresh);
    tell(
      'onConversationChanged',
      chats.filter(it => this.known.has(it.id)),
    );
    for (const { id } of fresh) this.known.add(id);
  }
}
