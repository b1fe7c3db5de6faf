export enum KeyboardType {
  AllCommentKeyboard = 'KeyboardType.AllCommentKeyboard',
  CaseKeyboard = 'KeyboardType.CaseKeyboard',
  VRKeyboard = 'KeyboardType.VRKeyboard',
  VideoKeyboard = 'KeyboardType.VideoKeyboard',
}

/** Fired at each edit of a comment's draft. */
export class KeyboardTextEventBus {
  constructor(
    readonly content: string,
    readonly id: number | null,
    readonly keyboardType: KeyboardType,
    /** Only the comment fields of this case or video show the draft; with null, all comment fields do. */
    readonly caseId: number | null = null,
  ) {}

  isFor(caseId: number) {
    return this.caseId === null || this.caseId === caseId;
  }
}

/** Asks the root page to post a comment, which works even if the page with the comment has closed. */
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
