import { Emitter } from '@/platform/emitter';
import type { FarEnd } from '@/platform/native/channel';
import { overlay } from '@/platform/view/overlay_host';

import { askServer } from './ask_server';
import { CaptchaView } from './captcha_view';

/** The captcha SDK where it is not built in: it asks a small sum. */
export function captcha(server: string): FarEnd {
  const ask = askServer(server);
  const events = new Emitter<unknown>();

  /** Completes when the view has gone; what became of it comes as an event, none when the user has closed it. */
  const start = () =>
    new Promise<void>(resolve => {
      let isOpen = true;
      const finish = (event?: object) => {
        // An answer may still be on its way when the user closes the view.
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
