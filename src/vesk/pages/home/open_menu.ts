import { LogUtil } from '@/platform/log_util';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { Global } from '../../config/global';
import { HtmlRoute } from '../../config/html_route';
import { ServerUrl } from '../../config/server_url';
import { settings } from '../../config/settings';
import { type MaterialSubRouteEntity, MenuType } from '../../entity/home/home_entities';
import { GdLocationUtils } from '../../utils/gd_location_utils';
import { askToSignIn } from '../../utils/when_signed_in';
import type { DesignTopicTabPageArg } from '../topics/routes';
import type { LiveListArg } from './routes';

type Values = Record<string, unknown>;

/** Opens the page of a menu. Does nothing if the menu's settings from the server are invalid. */
export async function openMenu(menu: MaterialSubRouteEntity): Promise<void> {
  try {
    await OPEN[menu.type ?? -1]?.(menu);
  } catch (error) {
    LogUtil.e(`${menu.name}: ${String(error)}`);
  }
}

const OPEN: Record<number, ((menu: MaterialSubRouteEntity) => unknown) | undefined> = {
  [MenuType.comingSoon]: () => ToastUtil.show('敬请期待'),
  [MenuType.page]: openPage,
  [MenuType.h5]: openH5,
  [MenuType.web]: ({ url }) => {
    const token = Global.getLocalUserAccount()?.accessToken ?? '';
    return VeskWebView.enter({
      url: url ?? '',
      appBar: true,
      statusBar: true,
      isDarkTheme: true,
      token,
      domain: settings.shoppingMall,
    });
  },
};

async function openPage({ url, name, urlParams }: MaterialSubRouteEntity) {
  const values = JSON.parse(urlParams || '{}') as Values;
  const path = url ?? '';
  if ('type' in values) {
    const params: DesignTopicTabPageArg = { type: Number(values.type), title: name ?? '' };
    void NavigatorUtils.pushByName(path, { params });
  } else if ('liveType' in values) {
    const params: LiveListArg = { liveType: Number(values.liveType ?? -1) };
    void NavigatorUtils.pushByName(path, { params });
  } else if (!Global.isLoginUserAccount()) {
    askToSignIn();
  } else if (path === '/buildingSiteListPage') {
    // The page also works without the location permission.
    await GdLocationUtils.instance.requestLocationPermission();
    void NavigatorUtils.pushByName(path, { params: { title: name } });
  } else {
    void NavigatorUtils.pushByName(path);
  }
}

function openH5({ url, urlParams, config }: MaterialSubRouteEntity) {
  const values = JSON.parse(urlParams || '{}') as Values;
  const fontColor = Number.parseInt(config?.statusBarFontColor ?? '', 10);
  if (Number.isNaN(fontColor))
    throw new TypeError('The menu has no valid `statusBarFontColor` in its `configParams`');
  const needsSession = values.token === '1';
  return VeskWebView.enter({
    url: HtmlRoute.getMaterialDetailPage(url ?? '', values),
    appBar: false,
    statusBar: false,
    isDarkTheme: fontColor !== 0,
    ...(needsSession && {
      token: Global.getLocalUserAccount()?.accessToken ?? '',
      domain: new URL(ServerUrl.instance.h5Url).hostname,
    }),
  });
}
