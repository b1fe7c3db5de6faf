import { Emitter } from '@/platform/emitter';
import type { ChannelHandler } from '@/platform/native/channel';

import { askToSend } from './share_view';

const CANCELLED = -2;

/** Fake of the QQ SDK. */
export function qq(): ChannelHandler {
  const events = new Emitter<unknown>();
  const methods: Record<string, (args: Record<string, unknown>) => unknown> = {
    register: () => true,
    isInstalled: () => true,
    shareWeb({ scene, title, summary, targetUrl }) {
      const app = scene === 'zone' ? 'QQ空间' : 'QQ';
      void askToSend(app, [title, summary ?? '', targetUrl].map(String)).then(isSent =>
        events.emit({ code: isSent ? 0 : CANCELLED, text: isSent ? '分享成功' : '用户取消' }),
      );
      return true;
    },
  };
  return { events, invoke: (method, args) => methods[method]!(args) };
}
