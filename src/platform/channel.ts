import { Emitter, type Unsubscribe } from './emitter';
import { nativeChannel } from './native_channel';

/**
 * The other side of a channel: a vendor's SDK on a phone that has it built in, otherwise a module of
 * `src/channels`. It answers calls by name and may send events.
 */
export interface FarEnd {
  invoke(method: string, args: Record<string, unknown>): unknown;
  events?: Emitter<unknown>;
}

export class MissingFarEndError extends Error {
  constructor(channel: string) {
    super(`Nobody answers on the channel "${channel}"`);
  }
}

/** An error that the far end reports, with the code that the caller decides on. */
export class ChannelError extends Error {
  constructor(
    readonly code: string,
    message = '',
  ) {
    super(message);
  }
}

const farEnds = new Map<string, FarEnd>();

export function registerFarEnd(channel: string, farEnd: FarEnd) {
  farEnds.set(channel, farEnd);
}

function farEndOf(channel: string): FarEnd {
  const farEnd = nativeChannel(channel) ?? farEnds.get(channel);
  if (!farEnd) throw new MissingFarEndError(channel);
  return farEnd;
}

export class MethodChannel {
  constructor(readonly name: string) {}

  async invoke<T = unknown>(method: string, args: Record<string, unknown> = {}): Promise<T> {
    return (await farEndOf(this.name).invoke(method, args)) as T;
  }
}

export class EventChannel {
  constructor(readonly name: string) {}

  /** A channel that nobody serves sends no events; that is no error. */
  listen(listener: (event: unknown) => void): Unsubscribe {
    const farEnd = nativeChannel(this.name) ?? farEnds.get(this.name);
    return farEnd?.events?.listen(listener) ?? (() => {});
  }
}
