import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { Global } from '../../config/global';
import { ServerUrl } from '../../config/server_url';
import { BindStatus, type DeviceResEntity } from '../../entity/cameras/device_res_entity';
import { deviceDetailArgOf, type OnNameChanged } from './device_detail_arg';

/**
 * Opens the live page of a camera, and resolves when that page has closed. If the camera is not bound yet, opens the
 * web page for binding instead, and resolves to false at once.
 */
export async function pushDeviceDetail(
  record: DeviceResEntity,
  index: number,
  onNameChanged?: OnNameChanged,
): Promise<unknown> {
  if (record.status === BindStatus.bound || record.status === BindStatus.unbound)
    return NavigatorUtils.push('/deviceDetail', { params: deviceDetailArgOf(record, index, onNameChanged) });

  const url = bindAddressOf(record);
  if (url)
    void VeskWebView.enter({ url, title: '绑定摄像头', appBar: true, statusBar: true, isDarkTheme: true });
  else ToastUtil.show('绑定摄像头页面错误，请联系监理');
  return false;
}

/** Closes the web page for binding, which has reported a success. */
export function closeBindPage() {
  ToastUtil.showPositiveToast('绑定成功');
  const { top } = VeskApplication.routeObserver;
  if (top?.settings.name === '/webview/home') NavigatorUtils.removeRoute(top);
}

/** The address of the web page for binding. Contains the session token only for the platform's own origins. */
function bindAddressOf({ id }: DeviceResEntity): string | null {
  const page = Global.getCommonConfig()?.appBindDeviceUrl;
  const origin = page && originOf(page);
  if (!origin) return null;
  const address = `${page}${page.includes('?') ? '&' : '?'}orderId=${id}`;
  const token = Global.getLocalUserAccount()?.accessToken;
  return token && ServerUrl.instance.ownOrigins.includes(origin)
    ? `${address}&token=${encodeURIComponent(token)}`
    : address;
}

function originOf(address: string) {
  try {
    return new URL(address).origin;
  } catch {
    return null;
  }
}
