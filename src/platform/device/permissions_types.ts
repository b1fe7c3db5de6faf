/** What an app may do only with the user's permission. */
export enum PermissionGroup {
  calendar = 'calendar',
  camera = 'camera',
  contacts = 'contacts',
  location = 'location',
  locationAlways = 'locationAlways',
  locationWhenInUse = 'locationWhenInUse',
  mediaLibrary = 'mediaLibrary',
  microphone = 'microphone',
  phone = 'phone',
  photos = 'photos',
  photosAddOnly = 'photosAddOnly',
  reminders = 'reminders',
  sensors = 'sensors',
  sms = 'sms',
  speech = 'speech',
  storage = 'storage',
  ignoreBatteryOptimizations = 'ignoreBatteryOptimizations',
  notification = 'notification',
  accessMediaLocation = 'accessMediaLocation',
  activityRecognition = 'activityRecognition',
  unknown = 'unknown',
}

/** Checks and requests permissions. Partial access, as iOS offers it for photos, counts as granted. */
export interface Permissions {
  /** Never asks the user. */
  isGranted(permission: PermissionGroup): Promise<boolean>;
  /** True if the system will not ask the user again. Always false on Android, which does not report this. */
  isBlocked(permission: PermissionGroup): Promise<boolean>;
  /** Asks the user if necessary, and if the system still allows it. */
  request(permission: PermissionGroup): Promise<boolean>;
  /** Opens the app's page in the system's settings. Resolves to false if that is not possible. */
  openSettings(): Promise<boolean>;
}
