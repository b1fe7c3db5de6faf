import { device } from '@/platform/device/device';
import { location } from '@/platform/device/location';
import type { Place } from '@/platform/device/location_types';
import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { MethodChannel } from '@/platform/native/channel';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';

type LocationReport = Place | { errorCode: string };

const service = new MethodChannel('location_service_check');

/** Finds out where the user is, once a start. */
export class GdLocationUtils {
  static readonly instance = new GdLocationUtils();

  private listener: ((report: LocationReport) => void) | null = null;
  private run = 0;

  requestLocationPermission = () => PermissionUtil.request(PermissionGroup.location);

  /** Never asks the user. */
  isHaveLocationPermission = () => PermissionUtil.check(PermissionGroup.location, false);

  /** Whether the phone looks for its place at all. iOS asks the user by itself to switch that on. */
  async requestGpsPermission(): Promise<boolean> {
    return device.osType === 'ios' || service.invoke<boolean>('checkLocationIsOpen');
  }

  openGpsSetting() {
    service.invoke('openSetting').catch(error => LogUtil.e(error));
  }

  /** There is one listener; a new one takes its place. */
  listenerLocation(listener: (report: LocationReport) => void): Unsubscribe {
    this.listener = listener;
    return () => {
      if (this.listener === listener) this.endLocation();
    };
  }

  /** The listener hears the place, or why it cannot be found. */
  async statLocation() {
    const run = ++this.run;
    const report = await location.find().catch((error: Error) => ({ errorCode: error.message }));
    if (run === this.run) this.listener?.(report);
  }

  /** Nothing more is reported; a new listener and another start begin anew. */
  endLocation() {
    this.run++;
    this.listener = null;
  }
}
