import { Text } from 'react-native';
import { launcher } from '@/platform/app/launcher';
import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseDialog } from '@/vesk_base/widgets/dialogs/base_dialog';
import { showDialog } from '@/vesk_base/widgets/dialogs/popups';

import { GetVersionApi, IosStoreVersionApi } from '../api/app/update_version_apis';
import { isProduction } from '../config/settings';
import { AppUpdateType, type UpdateVersionReqEntity } from '../entity/app/update_version_entities';
import { AppTheme } from '../res/theme/app_theme';
import { UpdateViewModel } from '../view_model/update_view_model';
import { UpdateDialog, UpdateIosDialog } from '../widgets/update_dialogs';

/** The open update dialog, above which no second one opens. */
let offer: Promise<unknown> | null = null;

const offerOnce = (...[build]: Parameters<typeof showDialog>) =>
  void (offer ??= showDialog(build, { barrierDismissible: false, outlastsPages: true }).finally(
    () => (offer = null),
  ));

/** Offers the user a newer version of the app. */
export class VersionUtils {
  /**
   * Returns true if the app offers to download a newer version, false if there is none or the check has failed, and
   * null if the update goes through the browser or the App Store.
   */
  static async checkVersion({ onlyIfRequired = false } = {}): Promise<boolean | null> {
    const { success, result } = await new GetVersionApi().start(GetVersionApi.params());
    if (!success) LogUtil.v('版本更新接口返回失败');
    if (!success || !result) return success ? null : false;
    if (onlyIfRequired && !result.forceUpdate && result.updateType !== AppUpdateType.browser) return null;
    if (device.osType === 'ios') {
      if (isProduction && isNewer(result) && (await isInStore())) showIosDialog(result);
      return null;
    }
    // In a browser, the app behaves as on Android.
    if (result.updateType === AppUpdateType.browser && !isInstalled(result)) showBrowserDialog(result);
    if (result.updateType !== AppUpdateType.app || !result.appVersion) return null;
    if (!isNewer(result)) {
      void UpdateViewModel.dropPackage();
      return false;
    }
    showAppDialog(result);
    return true;
  }

  /** The digits as one number: "1.3.2" becomes 132. Null if the text is not a version. */
  static getVersionToInt(version: string | null): number | null {
    const digits = version?.replaceAll('.', '');
    return digits && /^\d+$/.test(digits) ? Number(digits) : null;
  }
}

/** The build number consists of the version's digits, such as 132 for "1.3.2". */
function isNewer({ appVersion }: UpdateVersionReqEntity) {
  const offered = VersionUtils.getVersionToInt(appVersion);
  const installed = VersionUtils.getVersionToInt(device.buildNumber);
  return offered !== null && installed !== null && offered > installed;
}

/** True if exactly the offered version is installed. */
function isInstalled({ appVersion }: UpdateVersionReqEntity) {
  const offered = VersionUtils.getVersionToInt(appVersion);
  return offered !== null && offered === VersionUtils.getVersionToInt(device.buildNumber);
}

/** True if the App Store has a newer version: it may publish one some days after the server announces it. */
async function isInStore() {
  const { result } = await new IosStoreVersionApi().start();
  const offered = result?.[0]?.version?.split('.').map(Number) ?? [];
  const installed = device.appVersion.split('.').map(Number);
  const differs = (it: number, index: number) => index < installed.length && it !== installed[index];
  const index = offered.findIndex(differs);
  return index >= 0 && offered[index]! > installed[index]!;
}

const remarkOf = ({ remark }: UpdateVersionReqEntity) => remark ?? '版本更新';

const showAppDialog = (version: UpdateVersionReqEntity) =>
  offerOnce(close => (
    <UpdateDialog
      url={version.url}
      isForced={version.forceUpdate === true}
      remark={remarkOf(version)}
      close={close}
    />
  ));

const showIosDialog = (version: UpdateVersionReqEntity) =>
  offerOnce(close => (
    <UpdateIosDialog isForced={version.forceUpdate === true} remark={remarkOf(version)} close={close} />
  ));

/** The user cannot dismiss this dialog, only open the page with the new version. */
const showBrowserDialog = ({ portalUrl }: UpdateVersionReqEntity) =>
  offerOnce(() => (
    <BackGuard onWillPop={() => false}>
      <BaseDialog
        title="更新提醒"
        child={<Text style={AppTheme.grey6613}>本次包含重大变更，建议您立即升级</Text>}
        onlySureType
        onPressed={() => void openPortal(portalUrl ?? '')}
      />
    </BackGuard>
  ));

async function openPortal(url: string) {
  if (/^https?:/i.test(url)) await launcher.open(url);
  else throw new Error(`Could not launch ${url}`);
}
