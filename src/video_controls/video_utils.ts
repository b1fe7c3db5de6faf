import { twoDigits } from '@/platform/two_digits';

const SECOND = 1000;

/** "01:05", or "01:02:05" from one hour on. The infinite duration of a live stream becomes "00:00". */
export function formatDuration(milliseconds: number): string {
  const seconds = Number.isFinite(milliseconds) ? Math.trunc(milliseconds / SECOND) : 0;
  const hours = Math.trunc(seconds / 3600);
  const clock = `${twoDigits(Math.trunc((seconds % 3600) / 60))}:${twoDigits(seconds % 60)}`;
  return hours ? `${twoDigits(hours)}:${clock}` : clock;
}
