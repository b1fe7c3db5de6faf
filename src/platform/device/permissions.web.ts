import { PermissionGroup, type Permissions } from './permissions_types';

/** The browser's names for the permissions that a page has to request. All others count as granted. */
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
      // Times out at once: the location itself is not needed, only whether the user allows access to it.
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
    // Only a denial counts here. If the device is missing or busy, the code that opens it later reports that.
    if (!(error instanceof DOMException) || error.name === 'NotAllowedError') throw error;
  }
}

async function stateOf(permission: PermissionGroup) {
  const name = NAMES[permission];
  if (!name) return 'granted';
  // `query` rejects names that the browser does not know.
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
