import { ScrollView, View } from 'react-native';

import { ExposureDetector } from '@/exposure/exposure_detector';
import { ExposureDetectorController } from '@/exposure/exposure_detector_controller';
import type { LifecycleState } from '@/platform/app/app_life_types';
import { connectivity } from '@/platform/device/connectivity';
import { Emitter } from '@/platform/emitter';
import { inWindow, screen } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';
import { CustomerChatGioManager } from '@/vesk_im/utils/customer_chat_gio_manager';
import { VeskIM } from '@/vesk_im/vesk_im';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';

import { Global } from '../../config/global';
import type { ListVideo } from '../../entity/cases/design_video_entity';
import { LoginOutEvent, LoginSuccessEvent } from '../../event/login/session_events';
import { MineCaseRemoveEvent } from '../../event/mine/refresh_events';
import { openCase } from '../../utils/open_case';
import { askToSignIn } from '../../utils/when_signed_in';
import { UserViewModel } from '../../view_model/user_view_model';
import { caseCard, caseCardHeight } from '../../widgets/case_card/case_card_size';
import { HomeCaseListWidget } from '../../widgets/case_card/home_case_list_widget';
import { Waterfall } from '../../widgets/waterfall';
import { DataExposure, indexLocationClick, indexLocationPageView } from './home_analytics';
import { HomeAppBar } from './home_app_bar';
import { HomeFrameViewModel, PAGE_SIZE } from './home_frame_view_model';
import { homeLayout } from './home_layout';
import { HomeSections } from './home_sections';
import { HomePageStatusFactory } from './home_skeleton';

const TAP_WINDOW = 1000;
/** Milliseconds for which an item must be visible to be reported as seen. The home page sets this for the whole app. */
const EXPOSURE_TIME = 50;
/** Keeps the cases in place on phones when products appear above them after a sign-in. Browsers do so anyway. */
const KEEP_PLACE = { minIndexForVisible: 0 };

const keyOf = ({ id }: ListVideo, index: number) => String(id ?? `at ${index}`);

/** The first tab: menus, live rooms, products, banners and a waterfall of cases. */
export class HomeFramePage extends BaseState {
  private readonly model = new HomeFrameViewModel();
  private readonly scroll = new Emitter();
  private lastTap = -Infinity;
  /**
   * True from the second page of cases on: before that, sections that load late would appear above the screen. Never
   * reset, or iOS would later compare positions with a view that React has reused (RCTScrollViewComponentView.mm).
   */
  private keepsPlace = false;

  override initState() {
    super.initState();
    ExposureDetectorController.instance.exposureTime = EXPOSURE_TIME;
    const { model } = this;
    // The stored feed, rendered beneath the splash, may have enabled the live preview. Without this line the preview
    // would start now, and stop at once when the first load begins.
    model.previewEnabled.value = false;
    this.on(LoginSuccessEvent, () => model.onSignIn());
    this.on(LoginOutEvent, () => model.onSignOut());
    // An expired session ends without a `LoginOutEvent`, so also check whenever the user changes.
    this.addStop(UserViewModel.instance.addListener(() => model.checkUser()));
    this.on(MineCaseRemoveEvent, () => model.loadAnew());
    this.on(FreshCommentCountEvent, event => model.updateCase(event));
    this.addStop(connectivity.listen(it => it !== 'none' && void this.loadMissing()));
    // `connectivity` misses outages during which the phone stays connected, such as those in a tunnel.
    this.on(NetworkReturnedEvent, () => this.loadMissing());
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state === 'resumed') void this.loadMissing();
  }

  override initData() {
    this.model.requestApi({ init: true });
  }

  /**
   * Retries a feed and images that have failed to load. One cause: at the first start in China, iOS blocks all requests
   * until the user has allowed the app to use the network.
   */
  private async loadMissing() {
    if (await this.model.loadMissing()) NetworkImageUtil.retryFailed();
  }

  /** False for a tap that follows another one too quickly. */
  private readonly mayTap = () => {
    const sinceLast = Date.now() - this.lastTap;
    this.lastTap = Date.now();
    return sinceLast > TAP_WINDOW;
  };

  private readonly askCustomerService = () => {
    if (!this.mayTap()) return;
    if (Global.isLoginUserAccount()) {
      CustomerChatGioManager.immConsult({ serviceSource: '首页找客服' });
      void VeskIM.instance.enterCustomerServiceConversation();
    } else {
      askToSignIn('首页');
    }
  };

  override render() {
    return (
      <View style={{ flex: 1, backgroundColor: homeLayout.background }}>
        <StatusBar barStyle="dark-content" />
        <HomeAppBar onCustomerService={this.askCustomerService} />
        <ProviderWidget
          model={this.model}
          drawsAhead
          onModelReady={model => model.showStoredFeed()}
          pageStatusFactory={new HomePageStatusFactory({ onRetry: () => this.initData() })}
          builder={model => this.buildFeed(model)}
        />
      </View>
    );
  }

  private buildFeed(model: HomeFrameViewModel) {
    this.keepsPlace ||= model.caseList.length > PAGE_SIZE;
    return (
      <SmartRefresher
        controller={model.refreshController}
        onRefresh={() => model.customRefresh()}
        onLoading={() => model.loadMore()}
        loadAhead={screen.height}
        footer={this.buildLoadMoreView({
          loadStyle: 'showAlways',
          noDataText: '更多优秀案例，后续敬请期待～',
          failedText: '加载失败，请点击重试',
        })}
      >
        <ScrollView
          showsVerticalScrollIndicator={false}
          maintainVisibleContentPosition={this.keepsPlace ? KEEP_PLACE : undefined}
          onScroll={() => this.scroll.emit()}
        >
          <HomeSections model={model} mayTap={this.mayTap} version={model.sectionsVersion} />
          <Waterfall
            items={model.caseList}
            keyOf={keyOf}
            heightOf={caseCardHeight}
            renderItem={this.buildCase}
            extraData={inWindow(model.cardsVersion)}
            columnWidth={caseCard.width}
            gap={homeLayout.gap}
            scroll={this.scroll}
            style={{ marginHorizontal: homeLayout.margin }}
          />
        </ScrollView>
      </SmartRefresher>
    );
  }

  private readonly buildCase = (video: ListVideo, index: number) => {
    const { model } = this;
    const place = {
      businessType: video.typeName,
      homePageName: '真实案例',
      position: String(index + 1),
      flowName: video.name ?? '',
    };
    return (
      <ExposureDetector
        exposureKey={() => `真实案例${index}${model.exposureVersion}`}
        onExposure={() => indexLocationPageView(DataExposure.HomeVideo, place)}
        style={{ flex: 1 }}
      >
        <HomeCaseListWidget
          video={video}
          showLikeCount
          showCollect
          showCommentCount
          bordered={false}
          onTap={() => {
            indexLocationClick(DataExposure.HomeVideo, {
              ...place,
              videoName: place.flowName,
              videoId: video.getId,
            });
            openCase(video, { fromPage: '首页', feed: { list: model.caseList, source: model } });
          }}
        />
      </ExposureDetector>
    );
  };
}
