import { fakeApp } from '@/platform/app/fake_app';
import { Emitter } from '@/platform/emitter';
import type { ChannelHandler } from '@/platform/native/channel';

import { askServer } from '../ask_server';
import { askToPay } from './pay_view';
import { askToSend } from './share_view';

const CANCELLED = -2;

/** Fake of the WeChat SDK. */
export function weChat(server: string): ChannelHandler {
  const ask = askServer(server);
  const events = new Emitter<unknown>();
  const methods: Record<string, (args: Record<string, unknown>) => unknown> = {
    register: () => true,
    isInstalled: () => true,
    /** Returns once WeChat has opened. The result is sent as an event. */
    shareWeb({ scene, title, description, url }) {
      const app = scene === 'timeline' ? '微信朋友圈' : '微信';
      void askToSend(app, [title, description, url].map(String)).then(isSent =>
        events.emit({ kind: 'share', code: isSent ? 0 : CANCELLED, text: isSent ? '' : '用户取消' }),
      );
      return true;
    },
    /** Returns once WeChat has opened. The result is sent as an event, or never if the user just switches back. */
    pay({ appId, partnerId, prepayId, packageValue, nonceStr, timeStamp, sign }) {
      const request = {
        appid: appId,
        partnerid: partnerId,
        prepayid: prepayId,
        package: packageValue,
        noncestr: nonceStr,
        timestamp: String(timeStamp),
        sign,
      };
      fakeApp.bringToFront(true);
      void askToPay(isConfirmed => ask('pay', { ...request, isConfirmed })).then(answer => {
        fakeApp.bringToFront(false);
        if (answer) events.emit({ kind: 'pay', ...answer });
      });
      return true;
    },
  };
  return { events, invoke: (method, args) => methods[method]!(args) };
}
