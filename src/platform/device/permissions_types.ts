/** What a system lets an app do only after it has asked the user. */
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

/** Access to a chosen part, as iOS offers it for photos, counts as granted. */
export interface Permissions {
  /** Never asks the user. */
  isGranted(permission: PermissionGroup): Promise<boolean>;
  /** The system says that it will not ask again. Android does not tell. */
  isBlocked(permission: PermissionGroup): Promise<boolean>;
  /** Asks the user if need be, and as far as the system still lets the app ask. */
  request(permission: PermissionGroup): Promise<boolean>;
  /** Opens the app's page in the system's settings; false where that cannot be done. */
  openSettings(): Promise<boolean>;
}
