import { Linking, Platform } from 'react-native';
import {
  checkMultiple,
  checkNotifications,
  type Permission,
  PERMISSIONS,
  requestMultiple,
  requestNotifications,
  RESULTS,
} from 'react-native-permissions';

import { oneAtATime } from '../one_at_a_time';
import { PermissionGroup, type Permissions } from './permissions_types';

type Names = Partial<Record<PermissionGroup, Permission[]>>;

const androidNames = (): Names => {
  const { ACCESS_COARSE_LOCATION, ACCESS_FINE_LOCATION, CAMERA, RECORD_AUDIO } = PERMISSIONS.ANDROID;
  // Android 12 ignores a request for the precise location alone.
  const location = [ACCESS_FINE_LOCATION, ACCESS_COARSE_LOCATION];
  return { camera: [CAMERA], location, locationWhenInUse: location, microphone: [RECORD_AUDIO] };
};

const iosNames = (): Names => {
  const { CAMERA, LOCATION_WHEN_IN_USE, MICROPHONE, PHOTO_LIBRARY } = PERMISSIONS.IOS;
  const location = [LOCATION_WHEN_IN_USE];
  return {
    camera: [CAMERA],
    location,
    locationWhenInUse: location,
    microphone: [MICROPHONE],
    photos: [PHOTO_LIBRARY],
  };
};

/** The permissions that the app declares. The systems deny any other without asking the user. */
const NAMES = Platform.OS === 'android' ? androidNames() : iosNames();

async function ask(
  permission: PermissionGroup,
  multiple: typeof checkMultiple,
  notifications: typeof checkNotifications,
) {
  // Always granted: the app's own folders need no permission, and Android 13 would refuse this one.
  if (permission === PermissionGroup.storage) return true;
  const answers =
    permission === PermissionGroup.notification
      ? [(await notifications()).status]
      : Object.values(await multiple(NAMES[permission] ?? []));
  return answers.some(it => it === RESULTS.GRANTED || it === RESULTS.LIMITED);
}

/**
 * Milliseconds after which the next request may start even if the last one is pending. A request never settles if
 * Android recreates the activity meanwhile.
 */
const TIMEOUT = 30_000;

/**
 * Runs one request at a time, because Android never answers the later one of two simultaneous requests
 * (ReactActivityDelegate.java, mPermissionsCallback).
 */
const oneByOne = oneAtATime(TIMEOUT);

export const permissions: Permissions = {
  isGranted: permission => ask(permission, checkMultiple, checkNotifications),
  isBlocked: async permission =>
    Object.values(await checkMultiple(NAMES[permission] ?? [])).includes(RESULTS.BLOCKED),
  async request(permission) {
    // Without this check, a user who allows only the approximate location would be asked for the precise one each time.
    if (permission !== PermissionGroup.notification && (await permissions.isGranted(permission))) return true;
    return oneByOne(() => ask(permission, requestMultiple, () => requestNotifications()));
  },
  async openSettings() {
    try {
      await Linking.openSettings();
      return true;
    } catch {
      return false;
    }
  },
};
