import type { Interceptor, SentRequest } from '@/wexa_http/http_client';
import type { Response } from '@/wexa_http/response';

import { DeviceInfoHelper } from '../app/device_info_helper';

/** Adds the device's id to all requests as soon as it is known. */
export class CustomHeaderInterceptor implements Interceptor {
  intercept({ headers }: SentRequest, next: () => Promise<Response>) {
    const equipmentId = DeviceInfoHelper.instance.getEquipmentId();
    if (equipmentId && equipmentId !== '-1') headers.equipmentId = equipmentId;
    return next();
  }
}
