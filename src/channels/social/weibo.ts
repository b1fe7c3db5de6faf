import { Emitter } from '@/platform/emitter';
import type { ChannelHandler } from '@/platform/native/channel';

import { askToSend } from './share_view';

const CANCELLED = -1;

/** Fake of the Weibo SDK. */
export function weibo(): ChannelHandler {
  const events = new Emitter<unknown>();
  const methods: Record<string, (args: Record<string, unknown>) => unknown> = {
    register: () => true,
    isInstalled: () => true,
    shareText({ text }) {
      void askToSend('微博', [String(text)]).then(isSent =>
        events.emit({ code: isSent ? 0 : CANCELLED, text: '' }),
      );
      return true;
    },
  };
  return { events, invoke: (method, args) => methods[method]!(args) };
}
