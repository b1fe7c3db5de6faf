import type { ChannelHandler } from '@/platform/native/channel';

/** Fake of a maker's push service, for tests that set the phone's maker. Keeps its id until it is unregistered. */
export function makerPush(methods: { read: string; unregister: string }): ChannelHandler {
  let id: string | null = null;
  return {
    invoke(method) {
      if (method === methods.unregister) id = null;
      return method === methods.read ? (id ??= `${Math.random().toString(36).slice(2)}+/=`) : null;
    },
  };
}
