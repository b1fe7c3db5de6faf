import { stayAlive } from '@/platform/app/stay_alive';
import type { Unsubscribe } from '@/platform/emitter';
import { hearing } from '@/platform/media/sound/hearing';

/**
 * The user talks in a live room, until the returned function is called. All else is silent, and the talk goes on while
 * the user looks at another app.
 */
export function goOnAir(): Unsubscribe {
  const stops = [hearing.play('call'), stayAlive('直播间通话中', '点击返回直播间')];
  return () => stops.forEach(stop => stop());
}
