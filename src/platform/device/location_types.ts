export interface Place {
  latitude: number;
  longitude: number;
}

export interface Location {
  /** Where the user is now. The user has allowed to ask by then. */
  find(): Promise<Place>;
  /** Whether the phone looks for its place at all. */
  isServiceOn(): Promise<boolean>;
  /** Opens the system's page on which the user can switch that on. */
  openSettings(): Promise<void>;
}
