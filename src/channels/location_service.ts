import { location } from '@/platform/device/location';
import type { ChannelHandler } from '@/platform/native/channel';

/** The system's switch for location services. */
export const locationService = (): ChannelHandler => ({
  invoke: method => (method === 'openSetting' ? location.openSettings() : location.isServiceOn()),
});
