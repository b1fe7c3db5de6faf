import { requireNativeView, requireOptionalNativeModule } from 'expo';
import type { NativeModule } from 'expo-modules-core/types';
import type { ComponentType } from 'react';

import { Emitter } from '../emitter';
import type { FarEnd } from './channel';

interface ChannelModule extends NativeModule<{ event: (event: { value: unknown }) => void }> {
  invoke(method: string, args: Record<string, unknown>): Promise<unknown>;
}

/** The module hears of the first listener, and may have kept what came before, such as a tap on a notification. */
class NativeEvents extends Emitter<unknown> {
  private isHeard = false;

  constructor(private readonly module: ChannelModule) {
    super();
  }

  override listen(listener: (event: unknown) => void) {
    const stop = super.listen(listener);
    if (!this.isHeard) this.module.addListener('event', ({ value }) => this.emit(value));
    this.isHeard = true;
    return stop;
  }
}

const found = new Map<string, FarEnd | null>();

/**
 * The SDK behind a channel, when this build of the app contains an Expo module of the channel's name. It answers
 * `invoke`, or rejects it with the SDK's own code, by which the app decides what to do. It sends each event as `event`
 * with the content under `value`, and may have a view, which sends `onViewCreated` once it stands.
 */
export function nativeChannel(name: string): FarEnd | null {
  let farEnd = found.get(name);
  if (farEnd === undefined) {
    const module = requireOptionalNativeModule<ChannelModule>(name);
    let View: ComponentType | undefined;
    farEnd = module && {
      invoke: (method, args) => module.invoke(method, args),
      events: new NativeEvents(module),
      get View() {
        return (View ??= requireNativeView(name));
      },
    };
    found.set(name, farEnd);
  }
  return farEnd;
}
