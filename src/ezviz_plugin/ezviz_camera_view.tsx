import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import type { LifecycleState } from '@/platform/app/app_life_types';
import { connectivity } from '@/platform/device/connectivity';
import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { BaseState } from '@/vesk_base/widgets/base_state';

import { type EzvizCamera, EzvizEvent, EzvizPlugin, EzvizStatus } from './ezviz_plugin';

interface Props extends EzvizCamera {
  loadingWidget: ReactNode;
  /** Called only for this view's camera. `EzvizPlugin.eventBus` also reports the cameras on other pages. */
  onPlaySuccess?: () => void;
  /** Loads a new access token before a retry: the old one may have expired. */
  renewToken?: () => Promise<string | null>;
}

/** The player's events. */
enum Code {
  playing = 102,
  failed = 103,
  loading = 1000,
}

/** Milliseconds for which a covered page keeps its stream: a user who returns soon need not wait for a new one. */
const RELEASE_DELAY = 10_000;

/** The view that uses the SDK's only player now. */
let holder: EzvizCameraView | null = null;

/**
 * The live picture of a camera; fills its parent. Stops streaming when it unmounts, is covered for a while, or the app
 * goes to the background: an hour of video may use half a gigabyte of mobile data.
 */
export class EzvizCameraView extends BaseState<Props> {
  private code = Code.loading;
  private newToken?: string | null;
  private stopListening?: Unsubscribe;
  private isCovered = false;
  private releaseTimer?: ReturnType<typeof setTimeout>;

  override initState() {
    this.stopListening = EzvizPlugin.events.listen(event => this.onEvent(event));
    // Retries a stream that has failed while the phone was offline, for example in a tunnel or just after waking up.
    let isConnected = true;
    this.addStop(
      connectivity.listen(connection => {
        const wasConnected = isConnected;
        isConnected = connection !== 'none';
        if (isConnected && !wasConnected && holder === this && this.code === Code.failed) void this.retry();
      }),
    );
  }

  /** Without the SDK no view calls `onViewCreated`. Starts anyway: that fails, and the retry button appears. */
  override initData() {
    if (!EzvizPlugin.PlayerView) this.startOrContinue();
  }

  // These don't call `super`, which would log this view as a page of its own.
  override didPush() {}
  override didPushNext() {
    this.isCovered = true;
    this.releaseTimer = setTimeout(() => this.release(), RELEASE_DELAY);
  }

  override didPopNext() {
    this.isCovered = false;
    clearTimeout(this.releaseTimer);
    this.resume();
  }

  /** Android's player would keep streaming in the background. */
  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state === 'paused') this.release();
    else if (state === 'resumed' && !this.isCovered) this.resume();
  }

  /** Starts the stream again if the player was released, or used by a page above this one. */
  private resume() {
    if (holder !== this) this.startOrContinue();
  }

  /** Releases the player before the unmount: the next page may need it while this page still slides out. */
  override didPop() {
    this.release();
  }

  override dispose() {
    this.stopListening?.();
    clearTimeout(this.releaseTimer);
    this.release();
    super.dispose();
  }

  private readonly startOrContinue = () => {
    if (!this.mounted) return;
    const { appKey, deviceSerial } = this.props;
    const accessToken = this.newToken ?? this.props.accessToken;
    if (holder !== this) holder?.release();
    holder = this;
    this.update(() => (this.code = Code.loading));
    EzvizPlugin.startToPlay({ accessToken, appKey, deviceSerial }).catch(error => {
      LogUtil.e(error);
      this.onEvent(Code.failed);
    });
  };

  private readonly retry = async () => {
    this.update(() => (this.code = Code.loading));
    this.newToken = await this.props.renewToken?.();
    // Meanwhile the player may have been released, or may play again after a return to the app.
    if (holder === this && this.code !== Code.playing) this.startOrContinue();
  };

  private release() {
    if (holder !== this) return;
    holder = null;
    EzvizPlugin.release().catch(error => LogUtil.e(error));
  }

  private onEvent(event: unknown) {
    LogUtil.v(`接受--------->${String(event)}`);
    if (holder !== this || typeof event !== 'number' || !(event in Code)) return;
    this.update(() => (this.code = event));
    if (event === Code.playing) {
      this.props.onPlaySuccess?.();
      EzvizPlugin.eventBus.fire(new EzvizEvent(EzvizStatus.playSuccess));
    }
    if (event === Code.failed) EzvizPlugin.eventBus.fire(new EzvizEvent(EzvizStatus.playFail));
  }

  override render() {
    const { PlayerView } = EzvizPlugin;
    return (
      <View style={styles.whole}>
        {/* The SDK's view has no size of its own. */}
        {PlayerView && <PlayerView style={StyleSheet.absoluteFill} onViewCreated={this.startOrContinue} />}
        {this.code === Code.loading && <View style={styles.centre}>{this.props.loadingWidget}</View>}
        {this.code === Code.failed && (
          <View style={styles.centre}>
            <Pressable accessibilityRole="button" onPress={this.retry} style={styles.button}>
              {ImageUtil.loadAssetImage('images/video_refresh_icon.png', {
                width: 16,
                height: 16,
                package: 'ezviz_plugin',
              })}
              <Text style={styles.text}>刷新重试</Text>
            </Pressable>
          </View>
        )}
      </View>
    );
  }
}

const styles = scaledStyles(() => ({
  whole: { width: '100%', height: '100%' },
  centre: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  button: {
    gap: w(4),
    paddingHorizontal: w(14),
    height: w(32),
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 999,
    borderWidth: 1,
    borderColor: AppColors.white,
  },
  text: { fontSize: sp(13), color: AppColors.white },
}));
