import { location } from '@/platform/device/location';
import type { FarEnd } from '@/platform/native/channel';

/** The system's switch for all that looks for the phone's place. */
export const locationService = (): FarEnd => ({
  invoke: method => (method === 'openSetting' ? location.openSettings() : location.isServiceOn()),
});
