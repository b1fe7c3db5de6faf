import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { withTimeout } from '@/platform/with_timeout';
import { SpUtil } from '@/vesk_base/utils/sp_util';

import { Global, PrivacyAgreementStatus } from '../config/global';
import { DeviceInfoHelper } from './device_info_helper';

const STEP_TIMEOUT = 3000;
/** Longer than for other steps: storage is slow after a reboot, and without preferences the user seems logged out. */
const PREFERENCES_TIMEOUT = 10_000;

const helper = DeviceInfoHelper.instance;

const DEVICE_STEPS = {
  android: [() => helper.getAndroidImei(), () => helper.getAndroidId()],
  ios: [() => helper.getAdvertisingId(), () => helper.getIOSDeviceID()],
};

let identified: Promise<void> | undefined;

/** Loads what the first page needs, step by step. Skips a step that fails or times out. */
export async function initPlugins(): Promise<void> {
  await withTimeout(PREFERENCES_TIMEOUT, SpUtil.getInstance()).catch(error => LogUtil.e(error));
  // Also if the user has yet to accept an update of the policy: the session already sends requests.
  if (Global.isAgreePrivacyAgreement() !== PrivacyAgreementStatus.newUser) await identifyDevice();
}

/**
 * Reads the phone's identifiers, once. Only call this after the user has accepted the privacy policy: app stores reject
 * apps that read them before.
 */
export const identifyDevice = () => (identified ??= readIdentifiers());

async function readIdentifiers() {
  const deviceSteps = device.osType ? DEVICE_STEPS[device.osType] : [];
  for (const step of deviceSteps)
    await withTimeout<unknown>(STEP_TIMEOUT, step()).catch(error => LogUtil.e(error));
}
