import { StyleSheet, View } from 'react-native';

import { AudioManagerPlugin } from '@/audio_manager/audio_manager_plugin';
import { keepAwake } from '@/platform/device/keep_awake';
import { LogUtil } from '@/platform/log_util';
import { TrtcAudioRoute } from '@/trtc_plugin/trtc_audio';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';

import { CallType, ConnectType, RoleType } from '../../entity/calls/call_entities';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';
import { CallOverlayWidget } from './call_overlay_widget';
import type { CallContentProps } from './call_parts';
import { type ItemEntity, OperationType } from './operation_widget';
import { OTOAudioCallContentWidget } from './oto_audio_call_content_widget';
import { OTOCallViewModel } from './oto_call_view_model';
import { OTOVideoCallContentWidget } from './oto_video_call_content_widget';
import type { ImRtcOTOCallArg } from './routes';
import { RtcFlowViewManager } from './rtc_flow_view_manager';

/** The page of the current call. It closes with the call. If the user closes it earlier, a floating window opens. */
abstract class OTOCallPage extends BaseState<{ imRtcOTOCallArg: ImRtcOTOCallArg }> {
  protected abstract readonly callType: CallType;
  protected abstract readonly roleType: RoleType;

  private readonly model = OTOCallViewModel.instance;
  /** The state that the page displays. Unlike the model's state, it stays the same while the page slides away. */
  private connectType = this.model.connectType ?? ConnectType.Waiting;
  private hasConnected = this.connectType === ConnectType.Connecting;
  private isEnded = false;
  private hasLeft = false;

  private get isCurrent() {
    return IMRtcManager.instance.roomId === this.props.imRtcOTOCallArg.roomId;
  }

  override initState() {
    if (!this.isCurrent) return this.close();
    RtcFlowViewManager.instance.removeCallOverlay();
    this.addStop(this.model.addListener(() => this.follow()));
    this.addStop(keepAwake());
    // Only for a new call: requesting the audio focus again would cut off the microphone of a running call.
    if (this.model.connectType === null)
      AudioManagerPlugin.requestAudioFocus().catch(error => LogUtil.e(error));
    this.model.start();
  }

  override didPop() {
    this.leave();
    super.didPop();
  }

  override dispose() {
    this.leave();
    super.dispose();
  }

  private follow() {
    if (this.hasLeft) return;
    if (!this.isCurrent) return this.close();
    this.update(() => {
      this.connectType = this.model.connectType ?? this.connectType;
      this.hasConnected ||= this.connectType === ConnectType.Connecting;
    });
  }

  private leave() {
    if (this.hasLeft) return;
    this.hasLeft = true;
    if (!this.isCurrent) return;
    RtcFlowViewManager.instance.createCallOverlay(<CallOverlayWidget callType={this.callType} />);
    if (this.roleType === RoleType.Answer || this.callType === CallType.VideoType)
      this.model.stopRingTonePlayer();
  }

  private onOperation({ operationType, isSelect }: ItemEntity) {
    const { model } = this;
    if (this.isEnded || !this.isCurrent) return;
    if (operationType === OperationType.Reject) {
      this.isEnded = true;
      return model.endCalling();
    }
    if (model.hasEnded) return;
    switch (operationType) {
      case OperationType.Accept:
        return void model.accept();
      case OperationType.Camera:
        return model.switchCamera();
      case OperationType.Mute:
        (isSelect ? model.openMute : model.closeMute)();
        return model.showEventTip(isSelect ? '静音已开启' : '静音已关闭');
      case OperationType.Horn:
        model.setAudioRoute(isSelect ? TrtcAudioRoute.speaker : TrtcAudioRoute.earpiece);
        return model.showEventTip(isSelect ? '声音将从扬声器播放' : '声音将从听筒播放');
    }
  }

  override render() {
    const { callType, roleType, connectType, hasConnected, model } = this;
    const { otherName, otherFaceUrl } = this.props.imRtcOTOCallArg;
    const content: CallContentProps = {
      ...{ callType, roleType, connectType, hasConnected, otherName, otherFaceUrl },
      isOpenMute: model.isOpenMute,
      isOpenHorn: model.isOpenHorn,
      onTap: item => this.onOperation(item),
      onMinimise: () => this.close(),
    };
    return (
      <BackGuard onWillPop={() => false}>
        <View style={styles.page}>
          <DarkBars />
          {callType === CallType.VideoType ? (
            <OTOVideoCallContentWidget {...content} isEnterRoom={model.isEnterRoom} />
          ) : (
            <OTOAudioCallContentWidget {...content} />
          )}
        </View>
      </BackGuard>
    );
  }
}

export class OTOAudioLaunchPage extends OTOCallPage {
  protected readonly callType = CallType.AudioType;
  protected readonly roleType = RoleType.Launch;
}

export class OTOAudioAnswerPage extends OTOCallPage {
  protected readonly callType = CallType.AudioType;
  protected readonly roleType = RoleType.Answer;
}

export class OTOVideoLaunchPage extends OTOCallPage {
  protected readonly callType = CallType.VideoType;
  protected readonly roleType = RoleType.Launch;
}

export class OTOVideoAnswerPage extends OTOCallPage {
  protected readonly callType = CallType.VideoType;
  protected readonly roleType = RoleType.Answer;
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: '#26292E' } });
