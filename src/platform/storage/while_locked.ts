import { AFTER_FIRST_UNLOCK } from 'expo-secure-store';

/**
 * Makes a value readable while the phone is locked. iOS may start the app then, for example for a message. If that
 * start could not read the session, the user would later find the app signed out.
 */
export const WHILE_LOCKED = { keychainAccessible: AFTER_FIRST_UNLOCK };
