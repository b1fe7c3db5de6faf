import { type CameraMode, CameraView } from 'expo-camera';
import { Accelerometer } from 'expo-sensors';
import { useEffect, useSyncExternalStore } from 'react';
import { Dimensions, Platform, StyleSheet } from 'react-native';

import { Emitter, ValueNotifier } from '../emitter';
import { LogUtil } from '../log_util';
import { pause } from '../pause';
import { files } from '../storage/files';
import { takeCamera } from './camera_turns';
import type { Camera, Lens } from './camera_types';
import { turnFilm } from './film_turn';

const QUALITY = 0.9;
/**
 * With less of its weight along its face a phone lies flat, and nobody can tell which way it is held. Android's own cameras
 * draw the line here too.
 */
const FLAT = 0.45;
/** Milliseconds between two looks at how it is held. */
const LOOK_INTERVAL = 100;
/**
 * Milliseconds in which the camera changes between photos and films; not every system reports the end of it. An
 * iPhone that is told to film too early ends the app.
 */
const MODE_TIME = Platform.OS === 'ios' ? 800 : 500;
/** Milliseconds between two orders to stop. */
const STOP_INTERVAL = 100;
/** The least width of a tablet. Some are made to lie, and their films are right while they stand on a side. */
const TABLET_WIDTH = 600;

export class CameraController implements Camera {
  view: CameraView | null = null;
  readonly mode = new ValueNotifier<CameraMode>('picture');
  /** Tells null when the camera is ready, or else why it is not. */
  readonly reports = new Emitter<Error | null>();

  private motion?: { remove(): void };
  /** Which side the phone lies on, or 0 while it stands upright. For Android the left one is 1 and the right one -1. */
  private side = 0;
  private film: Promise<{ uri: string } | undefined> | null = null;

  constructor(readonly lens: Lens) {}

  get isUpright() {
    return !this.side;
  }

  initialize() {
    Accelerometer.setUpdateInterval(LOOK_INTERVAL);
    // Android would start the package's DeviceMotion anew at each return to the app, and nothing would stop it.
    this.motion = Accelerometer.addListener(({ x, y }) => {
      // A film stays as it has begun.
      if (!this.film && Math.hypot(x, y) > FLAT) this.side = Math.abs(y) > Math.abs(x) ? 0 : Math.sign(x);
    });
    return this.nextReport();
  }

  async takePicture(path: string) {
    await this.changeMode('picture');
    const { uri } = await this.view!.takePictureAsync({ quality: QUALITY });
    await files.take(uri, path);
  }

  async startRecording() {
    await this.changeMode('video');
    // It answers at the end of the recording, and so does its failure.
    this.film = this.view!.recordAsync();
    this.film.catch(() => {});
  }

  async stopRecording(path: string) {
    // An iPhone forgets a stop that comes before the film has begun.
    const orders = setInterval(() => this.view?.stopRecording(), STOP_INTERVAL);
    this.view?.stopRecording();
    try {
      const recorded = await Promise.resolve(this.film).finally(() => clearInterval(orders));
      if (!recorded) throw new Error('Nothing was recorded');
      this.setUpright(recorded.uri);
      await files.take(recorded.uri, path);
    } finally {
      this.film = null;
    }
  }

  /** The camera itself closes with its preview. */
  dispose() {
    this.motion?.remove();
    if (this.film) this.view?.stopRecording();
  }

  /**
   * Android's camera turns its photos with the phone, but its films with the page alone, which stays upright on nearly all:
   * ExpoCameraView.kt, onOrientationChanged.
   */
  private setUpright(film: string) {
    const { width, height } = Dimensions.get('screen');
    const isPageUpright = width < height && width < TABLET_WIDTH;
    if (Platform.OS !== 'android' || this.isUpright || !isPageUpright) return;
    const isOnLeft = this.side > 0;
    try {
      turnFilm(film, isOnLeft === (this.lens === 'back') ? -1 : 1);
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
