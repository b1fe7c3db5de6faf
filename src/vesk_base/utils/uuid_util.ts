import { getRandomValues } from 'expo-crypto';
import { v1 } from 'uuid';

export class UuidUtil {
  /** A new one, made of the time and of chance. */
  static getUUid(): string {
    return v1({ random: getRandomValues(new Uint8Array(16)) });
  }
}
