/** Ends what is under way; what starts afterwards is not touched. */
export class CancelToken {
  private controller = new AbortController();

  /** Take it before the first wait of a request, so that no cancellation is missed. */
  get signal(): AbortSignal {
    return this.controller.signal;
  }

  cancel() {
    this.controller.abort();
    this.controller = new AbortController();
  }
}
