import { PermissionGroup, type Permissions } from './permissions_types';

/** The permissions for which browsers ask the user, by their names there. A page may do everything else anyway. */
const NAMES: Partial<Record<PermissionGroup, PermissionName>> = {
  camera: 'camera',
  location: 'geolocation',
  locationAlways: 'geolocation',
  locationWhenInUse: 'geolocation',
  microphone: 'microphone',
  notification: 'notifications',
};

/**
 * Browsers ask the user at the first use, so these functions use the feature for a moment. They reject if the user
 * denies access.
 */
const USES: Partial<Record<PermissionName, () => Promise<void>>> = {
  camera: () => openMedia({ video: true }),
  microphone: () => openMedia({ audio: true }),
  async notifications() {
    if ((await Notification.requestPermission()) !== 'granted') throw new Error('Notifications are refused');
  },
  geolocation: () =>
    new Promise((resolve, reject) => {
      // Times out at once: what counts is not the location, but whether the page may request it.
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
    // A missing or busy device is ignored here. The code that opens it later reports that.
    if (!(error instanceof DOMException) || error.name === 'NotAllowedError') throw error;
  }
}

async function stateOf(permission: PermissionGroup) {
  const name = NAMES[permission];
  if (!name) return 'granted';
  // Not every browser supports every name.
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
