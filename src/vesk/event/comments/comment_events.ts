export enum KeyboardType {
  AllCommentKeyboard = 'KeyboardType.AllCommentKeyboard',
  CaseKeyboard = 'KeyboardType.CaseKeyboard',
  VRKeyboard = 'KeyboardType.VRKeyboard',
  VideoKeyboard = 'KeyboardType.VideoKeyboard',
}

/** The draft of a comment; fired at each edit. */
export class KeyboardTextEventBus {
  constructor(
    readonly content: string,
    readonly id: number | null,
    readonly keyboardType: KeyboardType,
    /** The case or video that the draft belongs to; null if it belongs to all. */
    readonly caseId: number | null = null,
  ) {}

  isFor(caseId: number) {
    return this.caseId === null || this.caseId === caseId;
  }
}

/** Requests to post a comment. The root page does so, even if the sending page has closed. */
export class SendCommentEventBus {
  constructor(
    readonly caseId: number,
    readonly content: string,
    /** The comment to reply to. */
    readonly id: number | null = null,
  ) {}
}

export class SendCommentSuccessEvent {
  constructor(
    readonly caseId: number,
    readonly id: number | null,
    readonly commentCount: number,
  ) {}
}

export class DeleteCommentEventBus {
  constructor(
    readonly id: number,
    readonly caseId: number,
  ) {}
}

export class DeleteCommentSuccessEvent {
  constructor(
    readonly caseId: number,
    readonly commentCount: number,
  ) {}
}
