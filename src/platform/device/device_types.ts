export interface Device {
  /** Null in browsers. */
  readonly osType: 'android' | 'ios' | null;
  /** The device's code name on Android, the name its owner gave it on iOS. */
  readonly name: string | null;
  /** The SDK level on Android, the system's version on iOS. */
  readonly systemVersion: string | null;
  /** The ID of the system's build on Android; null on other systems. */
  readonly systemBuild: string | null;
  readonly appVersion: string;
  readonly buildNumber: string;
  /** On Android the ID of this installation, on iOS the phone's ID for this vendor. Null in browsers. */
  readId(): Promise<string | null>;
}
