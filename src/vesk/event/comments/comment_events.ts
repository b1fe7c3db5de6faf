export enum KeyboardType {
  AllCommentKeyboard = 'KeyboardType.AllCommentKeyboard',
  CaseKeyboard = 'KeyboardType.CaseKeyboard',
  VRKeyboard = 'KeyboardType.VRKeyboard',
  VideoKeyboard = 'KeyboardType.VideoKeyboard',
}

/** What has been typed so far, and the comment it answers. */
export class KeyboardTextEventBus {
  constructor(
    readonly content: string,
    readonly id: number | null,
    readonly keyboardType: KeyboardType,
    /** Of the case or video it is written for; none when all may take it. */
    readonly caseId: number | null = null,
  ) {}

  isFor(caseId: number) {
    return this.caseId === null || this.caseId === caseId;
  }
}

/** Asks for a comment to be posted. The root page does it, so that it is done when the sender has closed. */
export class SendCommentEventBus {
  constructor(
    readonly caseId: number,
    readonly content: string,
    /** The comment it answers. */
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
