/** A stream of a real-time room that is shown on the screen. */
export class TrtcViewEntity {
  /** The id of the native view; null until that has been created. */
  viewId: number | null = null;

  constructor(
    readonly userId: string,
    /** True for a shared screen, false for a camera. */
    readonly isSubStream = false,
  ) {}

  toString() {
    return `TrtcViewEntity{userId: ${this.userId}, viewId: ${this.viewId}}`;
  }
}
