export interface Device {
  /** Absent in a browser. */
  readonly osType: 'android' | 'ios' | null;
  /** The device's code name on Android, the name its owner gave it on iOS. */
  readonly name: string | null;
  /** The SDK level on Android, the system's version on iOS. */
  readonly systemVersion: string | null;
  readonly appVersion: string;
  readonly buildNumber: string;
}
