import type { FarEnd } from '@/platform/channel';
import { Emitter } from '@/platform/emitter';

import { askToSend } from './share_view';

const CANCELLED = -2;

/** WeChat where its SDK is not built in. */
export function weChat(): FarEnd {
  const events = new Emitter<unknown>();
  const methods: Record<string, (args: Record<string, unknown>) => unknown> = {
    register: () => true,
    isInstalled: () => true,
    /** Answers when WeChat has opened; what became of the share comes as an event. */
    shareWeb({ scene, title, description, url }) {
      const app = scene === 'timeline' ? '微信朋友圈' : '微信';
      void askToSend(app, [title, description, url].map(String)).then(isSent =>
        events.emit({ kind: 'share', code: isSent ? 0 : CANCELLED, text: isSent ? '' : '用户取消' }),
      );
      return true;
    },
  };
  return { events, invoke: (method, args) => methods[method]!(args) };
}
