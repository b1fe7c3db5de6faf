import { StyleSheet, View } from 'react-native';

import { CameraSound } from '@/ezviz_plugin/camera_sound';
import { appLife } from '@/platform/app/app_life';
import type { LifecycleState } from '@/platform/app/app_life_types';
import { StatusBar } from '@/platform/view/status_bar';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { keepPageAwake } from '@/vesk_base/router/keep_page_awake';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { Global } from '../../config/global';
import { HtmlRoute } from '../../config/html_route';
import { underAppBar } from '../../factory/under_app_bar';
import { BuildingSiteDetailVM } from './building_site_detail_vm';
import { PlayerPane } from './player_pane';
import type { BuildingSiteDetailArgs } from './routes';
import { ServiceButtons } from './service_buttons';
import { SiteContent } from './site_content';

/** A building site: its cameras or recordings, its house and its stages. */
export class BuildingSiteDetailPage extends BaseScaffoldState<{ arg: BuildingSiteDetailArgs }> {
  private readonly viewModel = new BuildingSiteDetailVM(this.props.arg.id, this.props.arg.estateName);
  private readonly sound = new CameraSound(this.route!, () => this.viewModel.isSoundOn);
  private isOnTop = true;

  override get bgColor() {
    return '#F5F6F6';
  }

  override initState() {
    // A camera's live stream does not keep the screen on by itself, as videos do.
    this.addStop(keepPageAwake(this.route!));
    this.viewModel.enter();
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    // iOS would keep playing the sound in the background, where the app is allowed to play audio for its calls.
    this.sound.setAway(state === 'paused');
    if (this.isOnTop) this.setWatched(state !== 'paused');
  }

  override didPushNext() {
    this.isOnTop = false;
    this.setWatched(false);
    super.didPushNext();
  }

  override didPopNext() {
    this.isOnTop = true;
    this.setWatched(appLife.state !== 'paused');
    super.didPopNext();
  }

  override didPop() {
    this.isOnTop = false;
    this.viewModel.presence.stop();
    super.didPop();
  }

  override dispose() {
    this.sound.dispose();
    super.dispose();
  }

  private setWatched(isWatched: boolean) {
    const { presence } = this.viewModel;
    if (isWatched) presence.start();
    else presence.stop();
  }

  private readonly onCameraPlays = () => {
    void this.viewModel.checkMobileNet();
    this.sound.onStream();
  };

  private readonly toggleSound = () => {
    this.viewModel.toggleSound(!this.viewModel.isSoundOn);
    this.sound.update();
  };

  private readonly learnMore = () => {
    this.viewModel.gioOfUnderstand();
    void this.enterH5Url('findWorkerIndex');
  };

  private readonly reserve = () => {
    this.viewModel.gioOfScheduled();
    void this.enterH5Url('buyFindWorker', this.viewModel.bookingSuffix);
  };

  /** Opens a web page whose path is in the platform's configuration. Loads the configuration first if it is missing. */
  private async enterH5Url(name: 'findWorkerIndex' | 'buyFindWorker', suffix = '') {
    const stored = () => Global.getCommonConfig()?.[name];
    const enter = () => {
      const path = stored();
      if (path && this.mounted)
        void VeskWebView.enter({ url: HtmlRoute.h5Url + path + suffix, appBar: true, statusBar: false });
    };
    if (stored()) return enter();
    this.showLoading({ afterDismiss: enter });
    await this.viewModel.getCommonConfig();
    this.hideLoading();
  }

  private readonly leaveFullScreen = () => {
    this.viewModel.toggleFullscreen();
    return false;
  };

  override buildBody() {
    const load = () => void this.viewModel.getDetailData();
    return (
      <ProviderWidget
        model={this.viewModel}
        onModelReady={load}
        pageStatusFactory={underAppBar(new DefaultPageStatusFactory({ onRetry: load }))}
        builder={({ isFullScreen }) => (
          <>
            <StatusBar barStyle="light-content" />
            {isFullScreen && <BackGuard onWillPop={this.leaveFullScreen} />}
            <PlayerPane onCameraPlays={this.onCameraPlays} onVolumeTap={this.toggleSound} />
            <View aria-hidden={isFullScreen} style={styles.below}>
              <SiteContent />
              <ServiceButtons onLearnMore={this.learnMore} onReserve={this.reserve} />
            </View>
          </>
        )}
      />
    );
  }
}

const styles = StyleSheet.create({ below: { flex: 1 } });
