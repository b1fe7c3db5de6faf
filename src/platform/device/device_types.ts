export interface Device {
  /** Absent in a browser. */
  readonly osType: 'android' | 'ios' | null;
  /** The device's code name on Android, the name its owner gave it on iOS. */
  readonly name: string | null;
  /** The SDK level on Android, the system's version on iOS. */
  readonly systemVersion: string | null;
  /** Android's id of the system's build; none on other systems. */
  readonly systemBuild: string | null;
  readonly appVersion: string;
  readonly buildNumber: string;
  /** Android's id of this installation, iOS's id of the phone for this vendor; none in a browser. */
  readId(): Promise<string | null>;
}
