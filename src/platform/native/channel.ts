import type { ComponentType } from 'react';

import { Emitter, type Unsubscribe } from '../emitter';
import { pause } from '../pause';
import { nativeChannel } from './native_channel';

/**
 * The other side of a channel: a vendor's SDK on a phone that has it built in, otherwise a module of
 * `src/channels`. It answers calls by name and may send events.
 */
export interface FarEnd {
  invoke(method: string, args: Record<string, unknown>): unknown;
  events?: Emitter<unknown>;
  /** What it shows inside of the app's pages, such as a player's picture. */
  readonly View?: ComponentType;
}

export class MissingFarEndError extends Error {
  constructor(channel: string) {
    super(`Nobody answers on the channel "${channel}"`);
  }
}

/** An error that the far end reports, with the code that the caller decides on and details for reports. */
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

/** How a method is to behave instead of its usual way. */
interface FarEndRule {
  /** Milliseconds before anything happens. */
  delay?: number;
  error?: { code: string; message?: string };
  answer?: unknown;
}

/**
 * In development builds `globalThis.farEnds` shows all calls, and makes a method slow, fail or answer
 * something else: `farEnds.rules['location_service_check/checkLocationIsOpen'] = { answer: false }`.
 */
interface FarEndSwitches {
  calls: { channel: string; method: string; args: Record<string, unknown> }[];
  rules: Record<string, FarEndRule | undefined>;
  /** Sends an event as if the far end had. */
  send(channel: string, event: unknown): void;
}

const globals = globalThis as { farEnds?: Partial<FarEndSwitches> };

/** What a test has put there before the app started stays. */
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

  /** None where nobody answers: the page around it has more to show. */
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

  /** A channel that nobody serves sends no events; that is no error. */
  listen(listener: (event: unknown) => void): Unsubscribe {
    return findFarEnd(this.name)?.events?.listen(listener) ?? (() => {});
  }
}
