import { StyleSheet, Vibration, View } from 'react-native';

import { CameraSound } from '@/ezviz_plugin/camera_sound';
import { EzvizCameraView } from '@/ezviz_plugin/ezviz_camera_view';
import { EzvizEvent, EzvizPlugin, EzvizStatus } from '@/ezviz_plugin/ezviz_plugin';
import type { LifecycleState } from '@/platform/app/app_life_types';
import { Emitter } from '@/platform/emitter';
import { keepPageAwake } from '@/vesk_base/router/keep_page_awake';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { MutantVideoLoadingWidget } from '@/video_controls/mutant_video_loading_widget';

import { settings } from '../../../config/settings';
import { BindStatus } from '../../../entity/cameras/device_res_entity';
import { UserViewModel } from '../../../view_model/user_view_model';
import type { DeviceDetailArg } from '../device_detail_arg';
import { ContentArea } from './content_area';
import { DecorationLiveViewModel } from './decoration_live_view_model';
import { PictureArea } from './picture_area';
import { PushToTalk } from './push_to_talk';
import { TalkPanel } from './talk_views';
import { TouchesLost } from './use_hold';

const VIBRATION = 60;

/** One of the user's own cameras: its live picture, the pad that turns it and the button to speak through it. */
export class DecorationLivePage extends BaseState<{ detailArg: DeviceDetailArg }> {
  private readonly model = new DecorationLiveViewModel(this.props.detailArg);
  private readonly touchesLost = new Emitter();
  private readonly talk = new PushToTalk({
    mayRecord: () => this.model.initVoice(),
    onStarted: () => Vibration.vibrate(VIBRATION),
    send: (path, seconds) => this.sendAudio(path, seconds),
  });
  private readonly sound = new CameraSound(this.route!, () => this.model.isSoundOn);
  private muting?: ReturnType<typeof setTimeout>;

  override initState() {
    this.addStop(keepPageAwake(this.route!));
    this.addStop(
      EzvizPlugin.eventBus.on(EzvizEvent, ({ status }) =>
        this.model.updatePlayState(status === EzvizStatus.playSuccess),
      ),
    );
    const user = UserViewModel.instance;
    this.addStop(
      user.addListener(() => {
        if (user.loggedOut) this.touchesLost.emit();
        this.update();
      }),
    );
  }

  override didPushNext() {
    super.didPushNext();
    this.touchesLost.emit();
  }

  /** Stops the camera's movement when the page closes, before the unmounted view releases the player. */
  override didPop() {
    super.didPop();
    this.touchesLost.emit();
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state !== 'resumed') this.touchesLost.emit();
    this.sound.setAway(state === 'paused');
  }

  override dispose() {
    clearTimeout(this.muting);
    this.sound.dispose();
    this.talk.dispose();
    super.dispose();
  }

  private readonly onPlaySuccess = () => {
    // The stream plays, so the camera is online, even if the stale list that opened this page says otherwise.
    const { detailArg } = this.props;
    if (detailArg.status !== BindStatus.unbound) detailArg.equipmentStatus = 1;
    this.muting = setTimeout(() => this.sound.onStream());
  };

  private readonly toggleSound = () => {
    this.model.toggleSound();
    this.sound.update();
  };

  private readonly mayLeave = () => {
    if (!this.model.fullScreenFlag) return true;
    this.model.setFullScreen(false);
    return false;
  };

  private readonly onTapMore = () =>
    void NavigatorUtils.push('/decorationLiveMoreActionPage', { params: this.props.detailArg });

  private readonly onPressOfPhoto = () =>
    void NavigatorUtils.push('/decoration/photoAlbumPage', {
      params: { serveRecordId: String(this.model.serveRecordId) },
    });

  private async sendAudio(path: string, seconds: number) {
    this.showLoading({ msg: '发送中...' });
    await this.model.sendAudio(path, seconds);
    this.hideLoading();
  }

  override render() {
    return (
      <TouchesLost value={this.touchesLost}>
        <ProviderWidget
          model={this.model}
          onModelReady={m => m.connect()}
          builder={m => this.buildLayout(m)}
        />
      </TouchesLost>
    );
  }

  private buildLayout(model: DecorationLiveViewModel) {
    const { deviceNo, equipmentStatus, status } = this.props.detailArg;
    const isOnline = equipmentStatus === 1;
    const offlineText = status === BindStatus.unbound ? '设备已解绑' : '设备离线';
    return (
      <View style={styles.page}>
        {model.fullScreenFlag && <BackGuard onWillPop={this.mayLeave} />}
        <PictureArea
          model={model}
          offlineText={isOnline ? null : offlineText}
          onBack={() => this.mayLeave() && this.close()}
          onMore={this.onTapMore}
          onSound={this.toggleSound}
        >
          {this.buildPlayerView()}
        </PictureArea>
        {!model.fullScreenFlag && (
          <ContentArea
            model={model}
            talk={this.talk}
            deviceNo={deviceNo}
            isLive={isOnline && model.isFinishVideo}
            onAlbum={this.onPressOfPhoto}
          />
        )}
        <TalkPanel talk={this.talk} />
      </View>
    );
  }

  private buildPlayerView() {
    const { liveAccessToken, deviceSerial } = this.props.detailArg;
    // Without its view the stream ends, and does not restart while the dialog about the end of the session is open.
    if (!liveAccessToken || !deviceSerial || UserViewModel.instance.loggedOut) return null;
    return (
      <EzvizCameraView
        accessToken={liveAccessToken}
        deviceSerial={deviceSerial}
        appKey={settings.ezvizAppKey}
        loadingWidget={<MutantVideoLoadingWidget />}
        onPlaySuccess={this.onPlaySuccess}
        renewToken={() => this.model.renewToken()}
      />
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1 } });
