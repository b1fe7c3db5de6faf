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

import { takingTurns } from '../taking_turns';
import { PermissionGroup, type Permissions } from './permissions_types';

type Names = Partial<Record<PermissionGroup, Permission[]>>;

const androidNames = (): Names => {
  const { ACCESS_COARSE_LOCATION, ACCESS_FINE_LOCATION, CAMERA, RECORD_AUDIO } = PERMISSIONS.ANDROID;
  // Android 12 ignores who asks for the exact place alone.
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

/** What the app declares; the systems refuse anything else without asking. */
const NAMES = Platform.OS === 'android' ? androidNames() : iosNames();

async function ask(
  permission: PermissionGroup,
  multiple: typeof checkMultiple,
  notifications: typeof checkNotifications,
) {
  // The app keeps its files in its own folders, which are always open to it; Android 13 never grants more.
  if (permission === PermissionGroup.storage) return true;
  const answers =
    permission === PermissionGroup.notification
      ? [(await notifications()).status]
      : Object.values(await multiple(NAMES[permission] ?? []));
  return answers.some(it => it === RESULTS.GRANTED || it === RESULTS.LIMITED);
}

/** Milliseconds. A question is never answered when the system draws the app anew meanwhile. */
const PATIENCE = 30_000;

/** Of two questions that are open at once Android never answers the later one (ReactActivityDelegate.java, mPermissionsCallback). */
const inTurn = takingTurns(PATIENCE);

export const permissions: Permissions = {
  isGranted: permission => ask(permission, checkMultiple, checkNotifications),
  isBlocked: async permission =>
    Object.values(await checkMultiple(NAMES[permission] ?? [])).includes(RESULTS.BLOCKED),
  async request(permission) {
    // Who gives her approximate place only is asked for the exact one otherwise, each time anew.
    if (permission !== PermissionGroup.notification && (await permissions.isGranted(permission))) return true;
    return inTurn(() => ask(permission, requestMultiple, () => requestNotifications()));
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
