/*
 * Collects the facts about the phone once, when the module loads; only the ID is read on demand.
 * Names and versions that the system does not give become empty strings.
 */
import * as Application from 'expo-application';
import * as ExpoDevice from 'expo-device';
import { Platform } from 'react-native';

import type { Device } from './device_types';

const isAndroid = Platform.OS === 'android';

export const device: Device = {
  osType: isAndroid ? 'android' : 'ios',
  name: (isAndroid ? ExpoDevice.designName : ExpoDevice.deviceName) ?? '',
  systemVersion: isAndroid ? String(Platform.Version) : (ExpoDevice.osVersion ?? ''),
  systemBuild: isAndroid ? ExpoDevice.osInternalBuildId : null,
  appVersion: Application.nativeApplicationVersion ?? '',
  buildNumber: Application.nativeBuildVersion ?? '',
  // Android's ID comes at once and that of iOS as a promise; `async` makes both a promise.
  readId: async () => (isAndroid ? Application.getAndroidId() : Application.getIosIdForVendorAsync()),
};
