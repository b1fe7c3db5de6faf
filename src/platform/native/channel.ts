import type { ComponentType } from 'react';

import { Emitter, type Unsubscribe } from '../emitter';
import { pause } from '../pause';
import { nativeChannel } from './native_channel';

/**
 * What answers the calls of a channel: the vendor's SDK if it is built into the app, otherwise its fake in
 * `src/channels`. It may also send events.
 */
export interface FarEnd {
  invoke(method: string, args: Record<string, unknown>): unknown;
  events?: Emitter<unknown>;
  /** A view for the app's pages, such as a player's video. */
  readonly View?: ComponentType;
}

export class MissingFarEndError extends Error {
  constructor(channel: string) {
    super(`Neither an SDK nor a fake is registered for the channel "${channel}"`);
  }
}

/** An error from an SDK or its fake. Callers decide by the `code`; the `details` are for error reports. */
export class ChannelError extends Error {
  constructor(
    readonly code: string,
    message = '',
    readonly details = '',
  ) {
    super(message);
  }
}

const farEnds = new Map<string, FarEnd>();

export function registerFarEnd(channel: string, farEnd: FarEnd) {
  farEnds.set(channel, farEnd);
}

const findFarEnd = (channel: string) => nativeChannel(channel) ?? farEnds.get(channel);

function farEndOf(channel: string): FarEnd {
  const farEnd = findFarEnd(channel);
  if (!farEnd) throw new MissingFarEndError(channel);
  return farEnd;
}

/** Overrides the behaviour of one method. */
interface FarEndRule {
  /** Milliseconds to wait before the method runs. */
  delay?: number;
  error?: { code: string; message?: string };
  answer?: unknown;
}

/**
 * In development builds `globalThis.farEnds` records all calls, and can make a method slow, fail or return something
 * else: `farEnds.rules['location_service_check/checkLocationIsOpen'] = { answer: false }`.
 */
interface FarEndSwitches {
  calls: { channel: string; method: string; args: Record<string, unknown> }[];
  rules: Record<string, FarEndRule | undefined>;
  /** Sends an event as if it came from the SDK. */
  send(channel: string, event: unknown): void;
}

const globals = globalThis as { farEnds?: Partial<FarEndSwitches> };

/** Keeps the values that a test has set before the app started. */
const switches =
  process.env.EXPO_PUBLIC_DEV === '1'
    ? ((globals.farEnds = {
        calls: [],
        rules: {},
        send: (channel, event) => farEndOf(channel).events?.emit(event),
        ...globals.farEnds,
      }) as FarEndSwitches)
    : null;

export class MethodChannel {
  constructor(readonly name: string) {}

  /** Undefined if nothing is registered for the channel: the page around the view has more to show. */
  get View(): ComponentType | undefined {
    return findFarEnd(this.name)?.View;
  }

  async invoke<T = unknown>(method: string, args: Record<string, unknown> = {}): Promise<T> {
    switches?.calls.push({ channel: this.name, method, args });
    const rule = switches?.rules[`${this.name}/${method}`];
    if (rule?.delay) await pause(rule.delay);
    if (rule?.error) throw new ChannelError(rule.error.code, rule.error.message);
    if (rule && 'answer' in rule) return rule.answer as T;
    return (await farEndOf(this.name).invoke(method, args)) as T;
  }
}

export class EventChannel {
  constructor(readonly name: string) {}

  /** Without an SDK or a fake there are no events, which is not an error. */
  listen(listener: (event: unknown) => void): Unsubscribe {
    return findFarEnd(this.name)?.events?.listen(listener) ?? (() => {});
  }
}
