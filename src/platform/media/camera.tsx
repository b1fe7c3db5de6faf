import { type CameraMode, CameraView } from 'expo-camera';
import { Accelerometer } from 'expo-sensors';
import { useEffect, useSyncExternalStore } from 'react';
import { Dimensions, Platform, StyleSheet } from 'react-native';

import { Emitter, type Unsubscribe, ValueNotifier } from '../emitter';
import { LogUtil } from '../log_util';
import { pause } from '../pause';
import { files } from '../storage/files';
import { takeCamera } from './camera_turns';
import type { Camera, Lens } from './camera_types';
import { rotateVideo } from './rotate_video';
import { hearing } from './sound/hearing';
import { SILENCING_TIME } from './sound/wav_recorder';

const QUALITY = 0.9;
/**
 * Minimum acceleration along the screen, in g. With less, the phone lies flat and its orientation is unknown. Android's
 * own camera apps use the same limit.
 */
const FLAT = 0.45;
/** Milliseconds between two readings of the accelerometer. */
const MOTION_INTERVAL = 100;
/**
 * Milliseconds in which the camera switches between photos and videos; not every system reports the end of that. iOS
 * crashes the app if a recording starts too early.
 */
const MODE_TIME = Platform.OS === 'ios' ? 800 : 500;
/** Milliseconds between two calls of `stopRecording`. */
const STOP_INTERVAL = 100;
/**
 * Minimum width of a tablet. Its videos are never rotated: on tablets whose natural orientation is landscape, `side` is
 * wrong.
 */
const TABLET_WIDTH = 600;

export class CameraController implements Camera {
  view: CameraView | null = null;
  readonly mode = new ValueNotifier<CameraMode>('picture');
  /** Emits null when the camera is ready, and an error when it cannot be opened. */
  readonly reports = new Emitter<Error | null>();

  private motion?: { remove(): void };
  /**
   * The edge on which the phone stands, or 0 while it is upright. On Android 1 is the left edge and -1 the right one.
   */
  private side = 0;
  private video: Promise<{ uri: string } | undefined> | null = null;
  private endSilence: Unsubscribe | null = null;

  constructor(readonly lens: Lens) {}

  get isUpright() {
    return !this.side;
  }

  initialize() {
    Accelerometer.setUpdateInterval(MOTION_INTERVAL);
    // Not `DeviceMotion`: on Android expo-sensors restarts it whenever the app returns to the foreground, and nothing
    // stops it.
    this.motion = Accelerometer.addListener(({ x, y }) => {
      // A video keeps the orientation with which its recording has started.
      if (!this.video && Math.hypot(x, y) > FLAT) this.side = Math.abs(y) > Math.abs(x) ? 0 : Math.sign(x);
    });
    return this.nextReport();
  }

  async takePicture(path: string) {
    await this.changeMode('picture');
    const { uri } = await this.view!.takePictureAsync({ quality: QUALITY });
    await files.take(uri, path);
  }

  async startRecording() {
    await this.silence();
    await this.changeMode('video');
    // `recordAsync` settles at the end of the recording, also with an error.
    this.video = this.view!.recordAsync();
    this.video.catch(() => {});
  }

  async stopRecording(path: string) {
    // iOS ignores a stop before the recording has really started, so this repeats it.
    const orders = setInterval(() => this.view?.stopRecording(), STOP_INTERVAL);
    this.view?.stopRecording();
    try {
      const recorded = await Promise.resolve(this.video).finally(() => clearInterval(orders));
      if (!recorded) throw new Error('Nothing was recorded');
      this.setUpright(recorded.uri);
      await files.take(recorded.uri, path);
    } finally {
      this.video = null;
    }
  }

  /** Stops the accelerometer and a running recording. The camera itself closes when its preview unmounts. */
  dispose() {
    this.motion?.remove();
    if (this.video) this.view?.stopRecording();
    this.endSilence?.();
  }

  /**
   * Silences the floating live window, or its sound would be in the video. On iOS its player could also cut off the
   * microphone (see `mustVideosPause`), which stays open until the camera closes (CameraSessionManager.swift).
   */
  private async silence() {
    if (this.endSilence) return;
    const wasQuiet = hearing.isQuiet;
    this.endSilence = hearing.record();
    if (!wasQuiet) await pause(SILENCING_TIME);
  }

  /**
   * Rotates a video that was recorded with the phone held sideways. On Android expo-camera does that for photos, but
   * for videos only if the screen turns too, and nearly all phones keep it in portrait (ExpoCameraView.kt,
   * onOrientationChanged).
   */
  private setUpright(video: string) {
    const { width, height } = Dimensions.get('screen');
    const isPageUpright = width < height && width < TABLET_WIDTH;
    if (Platform.OS !== 'android' || this.isUpright || !isPageUpright) return;
    const isOnLeft = this.side > 0;
    try {
      rotateVideo(video, isOnLeft === (this.lens === 'back') ? -1 : 1);
    } catch (error) {
      LogUtil.v(error);
    }
  }

  private async changeMode(mode: CameraMode) {
    if (mode === this.mode.value) return;
    this.mode.value = mode;
    await Promise.race([this.nextReport(), pause(MODE_TIME)]);
  }

  private nextReport() {
    return new Promise<void>((resolve, reject) => {
      const stop = this.reports.listen(error => {
        stop();
        if (error) reject(error);
        else resolve();
      });
    });
  }
}

export function CameraPreview({ camera }: { camera: CameraController }) {
  useEffect(takeCamera, []);
  const mode = useSyncExternalStore(
    listener => camera.mode.addListener(listener),
    () => camera.mode.value,
  );
  return (
    <CameraView
      ref={view => void Object.assign(camera, { view })}
      facing={camera.lens}
      mode={mode}
      ratio="16:9"
      videoQuality="720p"
      responsiveOrientationWhenOrientationLocked
      style={StyleSheet.absoluteFill}
      onCameraReady={() => camera.reports.emit(null)}
      onMountError={({ message }) => camera.reports.emit(new Error(message))}
    />
  );
}
