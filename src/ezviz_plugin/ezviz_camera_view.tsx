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
  /** Tells of this view's camera alone; the plug-in's bus tells of those on other pages too. */
  onPlaySuccess?: () => void;
}

/** What the player reports. */
enum Code {
  playing = 102,
  failed = 103,
  loading = 1000,
}

/** Milliseconds beneath another page after which a camera rests. */
const GLANCE = 10_000;

/** The view that the one player plays for. */
let holder: EzvizCameraView | null = null;

/**
 * The live picture of a camera. It fills its box, plays once it shows and lets go of the player when it leaves, or when nobody
 * looks: an hour of its stream may cost half a gigabyte.
 */
export class EzvizCameraView extends BaseState<Props> {
  private code = Code.loading;
  private stopListening?: Unsubscribe;
  private isCovered = false;
  private resting?: ReturnType<typeof setTimeout>;

  override initState() {
    this.stopListening = EzvizPlugin.events.listen(event => this.onEvent(event));
    // A tunnel breaks the stream off, and a phone that wakes up often has no network yet.
    let isConnected = true;
    this.addStop(
      connectivity.listen(connection => {
        const wasConnected = isConnected;
        isConnected = connection !== 'none';
        if (isConnected && !wasConnected && holder === this && this.code === Code.failed)
          this.startOrContinue();
      }),
    );
  }

  /** Where the SDK is missing no view will tell that it stands, and the user reads that nothing plays. */
  override initData() {
    if (!EzvizPlugin.PlayerView) this.startOrContinue();
  }

  // The view is no page; it only has to know when its page comes and goes.
  override didPush() {}
  override didPushNext() {
    this.isCovered = true;
    this.resting = setTimeout(() => this.release(), GLANCE);
  }

  override didPopNext() {
    this.isCovered = false;
    clearTimeout(this.resting);
    this.takeUp();
  }

  /** Android's player would go on in the pocket. */
  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state === 'paused') this.release();
    else if (state === 'resumed' && !this.isCovered) this.takeUp();
  }

  /** It has rested, or a page that lay above has taken the player. */
  private takeUp() {
    if (holder !== this) this.startOrContinue();
  }

  /** The next page may want the player before this one is out of sight. */
  override didPop() {
    this.release();
  }

  override dispose() {
    this.stopListening?.();
    clearTimeout(this.resting);
    this.release();
    super.dispose();
  }

  private readonly startOrContinue = () => {
    if (!this.mounted) return;
    const { accessToken, appKey, deviceSerial } = this.props;
    if (holder !== this) holder?.release();
    holder = this;
    this.update(() => (this.code = Code.loading));
    EzvizPlugin.startToPlay({ accessToken, appKey, deviceSerial }).catch(error => {
      LogUtil.e(error);
      this.onEvent(Code.failed);
    });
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
        {/* The SDK's own view has no size. */}
        {PlayerView && <PlayerView style={StyleSheet.absoluteFill} onViewCreated={this.startOrContinue} />}
        {this.code === Code.loading && <View style={styles.centre}>{this.props.loadingWidget}</View>}
        {this.code === Code.failed && (
          <View style={styles.centre}>
            <Pressable accessibilityRole="button" onPress={this.startOrContinue} style={styles.button}>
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
