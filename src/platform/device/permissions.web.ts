import { PermissionGroup, type Permissions } from './permissions_types';

/** What a browser asks its user about, by its own names. Everything else a page may do anyway. */
const NAMES: Partial<Record<PermissionGroup, PermissionName>> = {
  camera: 'camera',
  location: 'geolocation',
  locationAlways: 'geolocation',
  locationWhenInUse: 'geolocation',
  microphone: 'microphone',
  notification: 'notifications',
};

/** A browser asks at the first use, so this uses the thing for a moment. It fails when the user refuses. */
const USES: Partial<Record<PermissionName, () => Promise<void>>> = {
  camera: () => openMedia({ video: true }),
  microphone: () => openMedia({ audio: true }),
  async notifications() {
    if ((await Notification.requestPermission()) !== 'granted') throw new Error('Notifications are refused');
  },
  geolocation: () =>
    new Promise((resolve, reject) => {
      // No time to find the place: all that counts is whether the page may look for it.
      navigator.geolocation.getCurrentPosition(
        () => resolve(),
        error => (error.code === error.PERMISSION_DENIED ? reject(error) : resolve()),
        { timeout: 0, maximumAge: Infinity },
      );
    }),
};

async function openMedia(constraints: MediaStreamConstraints) {
  try {
    const stream = await navigator.mediaDevices.getUserMedia(constraints);
    for (const track of stream.getTracks()) track.stop();
  } catch (error) {
    // A missing or busy device is another matter; whoever opens it will say so.
    if (!(error instanceof DOMException) || error.name === 'NotAllowedError') throw error;
  }
}

async function stateOf(permission: PermissionGroup) {
  const name = NAMES[permission];
  if (!name) return 'granted';
  // Not every browser tells about every name.
  return (await navigator.permissions.query({ name }).catch(() => null))?.state;
}

export const permissions: Permissions = {
  isGranted: async permission => (await stateOf(permission)) === 'granted',
  isBlocked: async permission => (await stateOf(permission)) === 'denied',
  async request(permission) {
    if (await permissions.isGranted(permission)) return true;
    return USES[NAMES[permission]!]!().then(
      () => true,
      () => false,
    );
  },
  // A page cannot open the browser's settings.
  openSettings: async () => false,
};
