import { formatDuration } from '@/video_controls/video_utils';

export class DateUtils {
  /** Whether more than `limit` seconds lie between two times in milliseconds. */
  static compareDate(start: number, end: number, limit: number): boolean {
    return end - start > limit * 1000;
  }

  /** For example "01:15" or "01:01:01". */
  static seconds2HMS(seconds: number): string {
    return formatDuration(seconds * 1000);
  }
}
