import type { ComponentType } from 'react';

import { Emitter, type Unsubscribe } from '../emitter';
import { pause } from '../pause';
import { nativeChannel } from './native_channel';

/**
 * What answers the calls of a channel: the vendor's SDK if it is built into the app, otherwise its fake in
 * `src/channels`. It may also send events.
 */
export interface ChannelHandler {
  invoke(method: string, args: Record<string, unknown>): unknown;
  events?: Emitter<unknown>;
  /** A view for the app's pages, such as a player's video. */
  readonly View?: ComponentType;
}

export class MissingChannelHandlerError extends Error {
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

const handlers = new Map<string, ChannelHandler>();

export function registerChannelHandler(channel: string, handler: ChannelHandler) {
  handlers.set(channel, handler);
}

const findHandler = (channel: string) => nativeChannel(channel) ?? handlers.get(channel);

function handlerOf(channel: string): ChannelHandler {
  const handler = findHandler(channel);
  if (!handler) throw new MissingChannelHandlerError(channel);
  return handler;
}

/** Overrides the behaviour of one method. */
interface ChannelRule {
  /** Milliseconds to wait before the method runs. */
  delay?: number;
  error?: { code: string; message?: string };
  answer?: unknown;
}

/**
 * In development builds `globalThis.channels` records all calls, and can make a method slow, fail or return something
 * else: `channels.rules['location_service_check/checkLocationIsOpen'] = { answer: false }`.
 */
interface ChannelSwitches {
  calls: { channel: string; method: string; args: Record<string, unknown> }[];
  rules: Record<string, ChannelRule | undefined>;
  /** Sends an event as if it came from the SDK. */
  send(channel: string, event: unknown): void;
}

const globals = globalThis as { channels?: Partial<ChannelSwitches> };

/** Keeps the values that a test has set before the app started. */
const switches =
  process.env.EXPO_PUBLIC_DEV === '1'
    ? ((globals.channels = {
        calls: [],
        rules: {},
        send: (channel, event) => handlerOf(channel).events?.emit(event),
        ...globals.channels,
      }) as ChannelSwitches)
    : null;

export class MethodChannel {
  constructor(readonly name: string) {}

  /**
   * Undefined if the channel has no handler. Unlike `invoke` this does not throw, so that the rest of the page still
   * shows.
   */
  get View(): ComponentType | undefined {
    return findHandler(this.name)?.View;
  }

  async invoke<T = unknown>(method: string, args: Record<string, unknown> = {}): Promise<T> {
    switches?.calls.push({ channel: this.name, method, args });
    const rule = switches?.rules[`${this.name}/${method}`];
    if (rule?.delay) await pause(rule.delay);
    if (rule?.error) throw new ChannelError(rule.error.code, rule.error.message);
    if (rule && 'answer' in rule) return rule.answer as T;
    return (await handlerOf(this.name).invoke(method, args)) as T;
  }
}

export class EventChannel {
  constructor(readonly name: string) {}

  /** Without an SDK or a fake there are no events, which is not an error. */
  listen(listener: (event: unknown) => void): Unsubscribe {
    return findHandler(this.name)?.events?.listen(listener) ?? (() => {});
  }
}
