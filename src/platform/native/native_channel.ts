import { requireNativeView, requireOptionalNativeModule } from 'expo';
import type { NativeModule } from 'expo-modules-core/types';
import type { ComponentType } from 'react';

import { Emitter } from '../emitter';
import type { FarEnd } from './channel';

interface ChannelModule extends NativeModule<{ event: (event: { value: unknown }) => void }> {
  invoke(method: string, args: Record<string, unknown>): Promise<unknown>;
}

const found = new Map<string, FarEnd | null>();

/** The SDK behind a channel, when this build of the app contains its native module. */
export function nativeChannel(name: string): FarEnd | null {
  let farEnd = found.get(name);
  if (farEnd === undefined) {
    const module = requireOptionalNativeModule<ChannelModule>(name);
    let View: ComponentType | undefined;
    farEnd = module && {
      invoke: (method, args) => module.invoke(method, args),
      events: new Emitter(),
      get View() {
        return (View ??= requireNativeView(name));
      },
    };
    module?.addListener('event', ({ value }) => farEnd?.events?.emit(value));
    found.set(name, farEnd);
  }
  return farEnd;
}
