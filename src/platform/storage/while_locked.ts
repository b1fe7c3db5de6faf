import { AFTER_FIRST_UNLOCK } from 'expo-secure-store';

/** An iPhone may start the app while it is locked, as for a message. Whoever opens it then meets what that start has found. */
export const WHILE_LOCKED = { keychainAccessible: AFTER_FIRST_UNLOCK };
