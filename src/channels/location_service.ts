import { location } from '@/platform/device/location';
import type { FarEnd } from '@/platform/native/channel';

/** The system's switch for location services. */
export const locationService = (): FarEnd => ({
  invoke: method => (method === 'openSetting' ? location.openSettings() : location.isServiceOn()),
});
