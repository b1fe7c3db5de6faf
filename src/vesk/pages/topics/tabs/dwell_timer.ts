import { appLife } from '@/platform/app/app_life';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import type { DesignTopicTabPageArg } from '../routes';
import { businessTypeOf } from '../topic_links';

const SECOND = 1000;

/** Reports each second that the user spends on a `DesignTopicTabPage`. Returns a function that stops the timer. */
export function startDwellTimer({ type, title }: DesignTopicTabPageArg, isOnTop: () => boolean) {
  const timer = setInterval(() => {
    if (!isOnTop() || appLife.state !== 'resumed') return;
    void VeskEventTracker.trackCustomEvent('channelPageTime', {
      businessType_var: businessTypeOf(type),
      channelId_var: String(type),
      channelName_var: title,
      duration_var: '1',
    });
  }, SECOND);
  return () => clearInterval(timer);
}
