import { stayAlive } from '@/platform/app/stay_alive';
import type { Unsubscribe } from '@/platform/emitter';
import { hearing } from '@/platform/media/sound/hearing';

/**
 * Call this when the user starts to speak in a live room, and the returned function at the end. Mutes all other sounds,
 * and keeps the connection alive in the background.
 */
export function startSpeaking(): Unsubscribe {
  const stops = [hearing.play('call'), stayAlive('直播间通话中', '点击返回直播间')];
  return () => stops.forEach(stop => stop());
}
