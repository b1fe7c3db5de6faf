import { registerFarEnds } from '@/channels/register_far_ends';
import { registerEzvizAssets } from '@/ezviz_plugin/res/asset_files';
import { setUpRequests } from '@/vesk/api/set_up_requests';
import { openDevAddress } from '@/vesk/app/dev_address';
import { wireIm } from '@/vesk/app/im_wiring';
import { watchSession } from '@/vesk/app/open_root';
import { ServerUrl } from '@/vesk/config/server_url';
import { settings } from '@/vesk/config/settings';
import { galleryRoutes } from '@/vesk/pages/gallery/gallery_page';
import { registerAppAssets } from '@/vesk/res/asset_files';
import { AppColors } from '@/vesk/res/theme/app_colors';
import { registerRoutes } from '@/vesk/router/app_router';
import { ShareUtil } from '@/vesk/utils/share/share_util';
import { registerBaseAssets } from '@/vesk_base/res/asset_files';
import { VeskRouter } from '@/vesk_base/router/vesk_router';
import { registerImAssets } from '@/vesk_im/res/asset_files';
import { registerWebviewAssets } from '@/vesk_webview/res/asset_files';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

export { openRoot } from '@/vesk/app/open_root';
export { openWebPage } from '@/vesk/utils/open_web_page';

/** Everything behind the first page, in one chunk that loads while the first page stands. */
export async function start(booted: Promise<unknown>) {
  for (const register of [
    registerAppAssets,
    registerBaseAssets,
    registerWebviewAssets,
    registerImAssets,
    registerEzvizAssets,
  ])
    register();
  registerRoutes();
  setUpRequests();
  const { appUrl, ownHosts } = ServerUrl.instance;
  VeskWebView.init({
    apiUrl: appUrl,
    ownHosts: [...ownHosts],
    primaryColor: AppColors.theme,
    payReferrer: settings.payReferrer,
  });
  registerFarEnds(settings);
  wireIm();
  ShareUtil.instance.init();
  void ShareUtil.instance.register();
  await booted;
  watchSession();
  if (process.env.EXPO_PUBLIC_DEV === '1') {
    VeskRouter.define(galleryRoutes);
    await openDevAddress();
  }
}
