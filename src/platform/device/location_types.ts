export interface Place {
  latitude: number;
  longitude: number;
}

export interface Location {
  /** Finds the user's location. Request the permission first. */
  find(): Promise<Place>;
  /** Whether the phone's location service is on. */
  isServiceOn(): Promise<boolean>;
  /** Opens the system's settings, where the user can switch the location service on. */
  openSettings(): Promise<void>;
}
