import { getRandomValues } from 'expo-crypto';
import { v1 } from 'uuid';

export class UuidUtil {
  /** A new UUID of version 1, from the time and random bytes. */
  static getUUid(): string {
    return v1({ random: getRandomValues(new Uint8Array(16)) });
  }
}
