/** Cancels the running requests. Can be reused: requests that start afterwards are not affected. */
export class CancelToken {
  private controller = new AbortController();

  /** Read this before the request's first `await`, or it misses a cancellation during that wait. */
  get signal(): AbortSignal {
    return this.controller.signal;
  }

  cancel() {
    this.controller.abort();
    this.controller = new AbortController();
  }
}
