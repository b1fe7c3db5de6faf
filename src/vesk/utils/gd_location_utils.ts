import { device } from '@/platform/device/device';
import { location } from '@/platform/device/location';
import type { Place } from '@/platform/device/location_types';
import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { MethodChannel } from '@/platform/native/channel';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';

type LocationReport = Place | { errorCode: string };

const service = new MethodChannel('location_service_check');

/** Finds the user's location once for each call of `statLocation`. */
export class GdLocationUtils {
  static readonly instance = new GdLocationUtils();

  private listener: ((report: LocationReport) => void) | null = null;
  private run = 0;

  requestLocationPermission = () => PermissionUtil.request(PermissionGroup.location);

  /** Checks without asking the user. */
  isHaveLocationPermission = () => PermissionUtil.check(PermissionGroup.location, false);

  /** Whether location services are on. Always true on iOS, which itself asks the user to switch them on. */
  async requestGpsPermission(): Promise<boolean> {
    return device.osType === 'ios' || service.invoke<boolean>('checkLocationIsOpen');
  }

  openGpsSetting() {
    service.invoke('openSetting').catch(error => LogUtil.e(error));
  }

  /** Replaces the previous listener. */
  listenerLocation(listener: (report: LocationReport) => void): Unsubscribe {
    this.listener = listener;
    return () => {
      if (this.listener === listener) this.endLocation();
    };
  }

  /** Reports the location, or an error, to the listener. */
  async statLocation() {
    const run = ++this.run;
    const report = await location.find().catch((error: Error) => ({ errorCode: error.message }));
    if (run === this.run) this.listener?.(report);
  }

  /** Removes the listener and ignores a pending result. */
  endLocation() {
    this.run++;
    this.listener = null;
  }
}
