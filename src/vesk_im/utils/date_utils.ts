import { twoDigits } from '@/platform/two_digits';

const pad = (value: number) => twoDigits(Math.floor(value));

export class DateUtils {
  /** Whether more than `limit` seconds lie between two times in milliseconds. */
  static compareDate(start: number, end: number, limit: number): boolean {
    return end - start > limit * 1000;
  }

  /** Such as "01:15" or "01:01:01". */
  static seconds2HMS(seconds: number): string {
    const rest = `${pad((seconds / 60) % 60)}:${pad(seconds % 60)}`;
    return seconds < 3600 ? rest : `${pad(seconds / 3600)}:${rest}`;
  }
}
