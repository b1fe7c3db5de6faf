import { type CameraMode, CameraView } from 'expo-camera';
import { Accelerometer } from 'expo-sensors';
import { useEffect, useSyncExternalStore } from 'react';
import { Platform, StyleSheet } from 'react-native';

import { Emitter, ValueNotifier } from '../emitter';
import { pause } from '../pause';
import { files } from '../storage/files';
import { takeCamera } from './camera_turns';
import type { Camera, Lens } from './camera_types';

const QUALITY = 0.9;
/** With less of its weight along its face a phone lies flat, and nobody can tell which way it is held. */
const FLAT = 0.3;
/** Milliseconds between two looks at how it is held. */
const LOOK_INTERVAL = 100;
/**
 * Milliseconds in which the camera changes between photos and films; not every system reports the end of it. An
 * iPhone that is told to film too early ends the app.
 */
const MODE_TIME = Platform.OS === 'ios' ? 800 : 500;
/** Milliseconds between two orders to stop. */
const STOP_INTERVAL = 100;

export class CameraController implements Camera {
  isUpright = true;
  view: CameraView | null = null;
  readonly mode = new ValueNotifier<CameraMode>('picture');
  /** Tells null when the camera is ready, or else why it is not. */
  readonly reports = new Emitter<Error | null>();

  private motion?: { remove(): void };
  private film: Promise<{ uri: string } | undefined> | null = null;

  constructor(readonly lens: Lens) {}

  initialize() {
    Accelerometer.setUpdateInterval(LOOK_INTERVAL);
    // Android would start the package's DeviceMotion anew at each return to the app, and nothing would stop it.
    this.motion = Accelerometer.addListener(({ x, y }) => {
      if (Math.hypot(x, y) > FLAT) this.isUpright = Math.abs(y) > Math.abs(x);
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
    const { film } = this;
    this.film = null;
    // An iPhone forgets a stop that comes before the film has begun.
    const orders = setInterval(() => this.view?.stopRecording(), STOP_INTERVAL);
    this.view?.stopRecording();
    const recorded = await Promise.resolve(film).finally(() => clearInterval(orders));
    if (!recorded) throw new Error('Nothing was recorded');
    await files.take(recorded.uri, path);
  }

  /** The camera itself closes with its preview. */
  dispose() {
    this.motion?.remove();
    if (this.film) this.view?.stopRecording();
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
