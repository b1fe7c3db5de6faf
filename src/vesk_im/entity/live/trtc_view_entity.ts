/** One stream of a real-time room on the screen. */
export class TrtcViewEntity {
  /** Of the native view, once that has been made. */
  viewId: number | null = null;

  constructor(
    readonly userId: string,
    /** A shared screen, not a camera. */
    readonly isSubStream = false,
  ) {}

  toString() {
    return `TrtcViewEntity{userId: ${this.userId}, viewId: ${this.viewId}}`;
  }
}
