import { twoDigits } from '@/platform/two_digits';

export class FormatterUtils {
  /** A duration as "HH:mm:ss"; the hours may have more than two digits. */
  static getTimeformatByMs(ms: number | null) {
    const seconds = Math.max(Math.round((ms ?? 0) / 1000), 0);
    return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60].map(twoDigits).join(':');
  }
}
