import { Emitter } from '@/platform/emitter';
import type { ChannelHandler } from '@/platform/native/channel';
import { overlay } from '@/platform/view/overlay_host';

import { askServer } from './ask_server';
import { CaptchaView } from './captcha_view';

/** Fake of the captcha SDK: asks the user to solve a small sum. */
export function captcha(server: string): ChannelHandler {
  const ask = askServer(server);
  const events = new Emitter<unknown>();

  /** Resolves when the view has closed. The result is sent as an event, unless the user has closed the view. */
  const start = () =>
    new Promise<void>(resolve => {
      let isOpen = true;
      const finish = (event?: object) => {
        // The server's reply may arrive after the user has closed the view.
        if (!isOpen) return;
        isOpen = false;
        remove();
        resolve();
        if (event) events.emit(event);
      };
      const remove = overlay.insert(() => <CaptchaView ask={ask} onDone={finish} />, {
        onBack: () => finish(),
      });
    });

  return { events, invoke: start };
}
