/*
 * Reports the app's version from `app.json`; what browsers do not reveal is null.
 */
import app from '../../../app.json';
import type { Device } from './device_types';

export const device: Device = {
  osType: null,
  name: null,
  systemVersion: null,
  systemBuild: null,
  appVersion: app.expo.version,
  buildNumber: '1',
  readId: async () => null,
};
