import { requireNativeView, requireOptionalNativeModule } from 'expo';
import type { NativeModule } from 'expo-modules-core/types';
import type { ComponentType } from 'react';

import { Emitter } from '../emitter';
import type { ChannelHandler } from './channel';

interface ChannelModule extends NativeModule<{ event: (event: { value: unknown }) => void }> {
  invoke(method: string, args: Record<string, unknown>): Promise<unknown>;
}

/**
 * Subscribes to the native module only with the first listener. Until then the module may hold events back, such as the
 * tap on a notification that has started the app.
 */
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

const found = new Map<string, ChannelHandler | null>();

/**
 * Returns the SDK behind a channel, or null unless this build of the app contains an Expo module with the channel's
 * name. The module's `invoke` rejects with the SDK's own error code, by which the app decides what to do. It sends its
 * events as `event`, with their content under `value`. It may have a view, which sends `onViewCreated` when it is
 * ready.
 */
export function nativeChannel(name: string): ChannelHandler | null {
  let handler = found.get(name);
  if (handler === undefined) {
    const module = requireOptionalNativeModule<ChannelModule>(name);
    let View: ComponentType | undefined;
    handler = module && {
      invoke: (method, args) => module.invoke(method, args),
      events: new NativeEvents(module),
      get View() {
        return (View ??= requireNativeView(name));
      },
    };
    found.set(name, handler);
  }
  return handler;
}
