/*
 * Derives the connection from `navigator`, anew for each call and each event. Listeners hear only
 * of going online or offline, so a switch from Wi-Fi to mobile data without a break is not
 * reported.
 */
import type { Connection, Connectivity } from './connectivity_types';

/** The kind of connection, which only some browsers report. */
type NetworkInformation = { type?: string };

function current(): Connection {
  if (!navigator.onLine) return 'none';
  // Without this API the type is undefined, and an online device counts as `other`.
  const { type } = (navigator as { connection?: NetworkInformation }).connection ?? {};
  if (type === 'cellular') return 'mobile';
  return type === 'wifi' ? 'wifi' : 'other';
}

export const connectivity: Connectivity = {
  current: async () => current(),
  listen(listener) {
    const report = () => listener(current());
    window.addEventListener('online', report);
    window.addEventListener('offline', report);
    return () => {
      window.removeEventListener('online', report);
      window.removeEventListener('offline', report);
    };
  },
};
