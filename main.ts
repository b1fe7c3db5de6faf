import { registerChannelHandlers } from '@/channels/register_channel_handlers';
import { registerEzvizAssets } from '@/ezviz_plugin/res/asset_files';
import { setUpRequests } from '@/vesk/api/set_up_requests';
import { openDevAddress } from '@/vesk/app/dev_address';
import { wireIm } from '@/vesk/app/im_wiring';
import { watchSession } from '@/vesk/app/open_root';
import { wireWeb } from '@/vesk/app/web_wiring';
import { settings } from '@/vesk/config/settings';
import { galleryRoutes } from '@/vesk/pages/gallery/gallery_page';
import { registerAppAssets } from '@/vesk/res/asset_files';
import { loadFont } from '@/vesk/res/load_font';
import { registerRoutes } from '@/vesk/router/app_router';
import { ShareUtil } from '@/vesk/utils/share/share_util';
import { registerBaseAssets } from '@/vesk_base/res/asset_files';
import { VeskRouter } from '@/vesk_base/router/vesk_router';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskBase } from '@/vesk_base/vesk_base';
import { installRefreshViews } from '@/vesk_base/widgets/refresh/vesk_smart_refresher';
import { registerImAssets } from '@/vesk_im/res/asset_files';
import { registerWebviewAssets } from '@/vesk_webview/res/asset_files';

export { drawRootAhead, openRoot } from '@/vesk/app/open_root';
export { openWebPage } from '@/vesk/utils/open_web_page';

/** Starts everything behind the splash page. This chunk loads while the splash is visible. */
export async function start(booted: Promise<unknown>) {
  for (const register of [
    registerAppAssets,
    registerBaseAssets,
    registerWebviewAssets,
    registerImAssets,
    registerEzvizAssets,
  ])
    register();
  installRefreshViews();
  registerRoutes();
  setUpRequests();
  VeskApplication.veskNavigatorObserver.startLog();
  VeskBase.dingTalkAccessToken = settings.robotToken;
  registerChannelHandlers(settings);
  wireWeb();
  wireIm();
  void loadFont();
  await booted;
  // Must run in the same tick as `watchSession`, which adds the payment listener: WeChat's SDK delivers its queued
  // events only once, as soon as there is a listener.
  ShareUtil.instance.init();
  watchSession();
  if (process.env.EXPO_PUBLIC_DEV === '1') {
    VeskRouter.define(galleryRoutes);
    await openDevAddress();
  }
}
