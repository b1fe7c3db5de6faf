import { launcher } from '@/platform/app/launcher';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskIM } from '@/vesk_im/vesk_im';
import {
  BindCompleteEvent,
  CallPhoneEvent,
  DeviceAppEvent,
  JobSelection,
  JumpDesignerEvent,
  JumpTabDesignEvent,
  LooKImageEvent,
  LookVideoEvent,
  NextPageEvent,
  ProductDetailsEvent,
} from '@/vesk_webview/event/web_events';

import { SignIn } from '../../app/sign_in';
import { Global } from '../../config/global';
import { NEW_APPLICATION } from '../../entity/settle/designer_apply_entities';
import { VideoEntity, type VideoListPageArgs } from '../../entity/videos/video_entity';
import { openWebPage } from '../../utils/open_web_page';
import { closeBindPage } from '../cameras/push_device_detail';
import type { DesignTopicTabPageArg } from '../topics/routes';
import { Binding } from './binding';

const STAFF_APP = 'terravo-staff://';

/** Handles the events by which web pages open a page of the app, a phone call or another app. */
export class WebBinding extends Binding {
  override start() {
    this.on(NextPageEvent, event => void openWebPage(event));
    this.on(BindCompleteEvent, closeBindPage);
    this.on(ProductDetailsEvent, ({ skuId }) => {
      const webUrl = `goods-details/index.html?sku_id=${encodeURIComponent(skuId)}`;
      void openWebPage({ webUrl, title: null, isDarkTheme: true });
    });
    this.on(LookVideoEvent, ({ videoUrl }) => {
      if (!videoUrl) return;
      const args: VideoListPageArgs = {
        startIndex: 0,
        videoGenerator: null,
        videoList: [VideoEntity.singleVideo(videoUrl)],
      };
      void NavigatorUtils.push('/commonVideoListPage', { params: args });
    });
    this.on(LooKImageEvent, ({ images, imageIndex }) => {
      const index = imageIndex ?? 0;
      VeskIM.instance.enterPhotoPreview({ imgList: images, index });
    });
    this.on(JumpTabDesignEvent, ({ type, title }) => {
      const arg: DesignTopicTabPageArg = { type, title };
      void NavigatorUtils.push('/designTopicPage', { params: arg });
    });
    this.on(
      JumpDesignerEvent,
      () => void NavigatorUtils.push('/designerSettlePage', { params: { applyId: NEW_APPLICATION } }),
    );
    this.on(JobSelection, () => {
      if (Global.isLoginUserAccount()) void NavigatorUtils.push('/smartImConstruct');
      else void SignIn.runFrom('选工种');
    });

    this.on(CallPhoneEvent, ({ phone }) => launcher.open(`tel:${encodeURIComponent(phone)}`));
    this.on(DeviceAppEvent, async ({ url }) => {
      if (!(await launcher.openApp(STAFF_APP))) await launcher.open(url);
    });
  }
}
