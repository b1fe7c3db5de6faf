import { LogUtil } from '@/platform/log_util';
import { CameraController } from '@/platform/media/camera';
import { type Lens, NoCameraError } from '@/platform/media/camera_types';
import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { FileManagerUtil, SaveTypePath } from '../../../utils/files/file_manager_util';
import type { CameraResult } from '../routes';
import { RecordTypeState, Shutter } from './shutter';

/** A photo or video that the user has taken, and has to accept or discard. */
export interface Shot {
  path: string;
  isUpright: boolean;
  /** Whole seconds; none for a photo. */
  duration: number | null;
}

interface Recording {
  camera: CameraController;
  path: string;
  startTime: number;
}

const SHORTEST_FILM = 3000;

const log = (text: string) => LogUtil.v(`CameraWidget -> ${text}`);
const describe = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** Keeps a camera open only while the user sees its preview. */
export class CameraViewModel extends ViewStateModel {
  camera: CameraController | null = null;
  /** Changes with each camera, to be used as the key of its preview. */
  cameraNumber = 0;
  shot: Shot | null = null;
  readonly shutter = new Shutter(signal => void this.onSignal(signal));

  private isReady = false;
  private readonly picture = new OnePress();
  private lastSignal = RecordTypeState.END;
  /** Resolves when the recorder has started; resolves to null if it cannot start. Null while nothing is recorded. */
  private recording: Promise<Recording | null> | null = null;

  get result(): CameraResult {
    if (!this.shot) return {};
    const { path, isUpright, duration } = this.shot;
    const [width, height] = isUpright ? ['720.0', '1280.0'] : ['1280.0', '720.0'];
    const size = { KEY_HEIGHT: width, KEY_WIDTH: height };
    return duration === null
      ? { KEY_PHOTO_PATH: path, ...size }
      : { KEY_VIDEO_PATH: path, ...size, KEY_DURATION: String(duration) };
  }

  /** Opens the back camera, unless a camera is open or the user is looking at a shot. */
  async resume() {
    if (!this.camera && !this.shot) await this.open('back');
  }

  changeCamera() {
    return this.open(this.camera?.lens === 'back' ? 'front' : 'back');
  }

  retake() {
    this.shot = null;
    return this.resume();
  }

  /** Closes the camera. A running recording is discarded. */
  release() {
    this.shutter.reset();
    this.camera?.dispose();
    this.camera = this.recording = null;
    this.isReady = false;
    this.lastSignal = RecordTypeState.END;
    this.notifyListeners();
  }

  override dispose() {
    this.release();
    super.dispose();
  }

  async onSignal(signal: RecordTypeState) {
    const last = this.lastSignal;
    this.lastSignal = signal;
    if (signal === RecordTypeState.START_VIDEO) this.recording ??= this.startRecord();
    if (signal !== RecordTypeState.END) return;
    if (last === RecordTypeState.START_PHOTO && !this.recording)
      await this.picture.run(() => this.takePicture());
    if (last === RecordTypeState.START_VIDEO) await this.endRecord();
  }

  private async open(lens: Lens) {
    this.release();
    const camera = (this.camera = new CameraController(lens));
    this.cameraNumber++;
    this.notifyListeners();
    try {
      await camera.initialize();
      if (camera === this.camera) this.isReady = true;
    } catch (error) {
      if (camera !== this.camera) return;
      camera.dispose();
      ToastUtil.show(
        error instanceof NoCameraError ? '没有找到摄像头' : `摄像头初始化异常${describe(error)}`,
      );
    }
  }

  /** The camera and the path for its next file, or null if the camera is not ready. */
  private async prepare(folder: SaveTypePath, type: string) {
    const { camera } = this;
    if (!camera || !this.isReady) {
      ToastUtil.show('摄像头没有准备好');
      return null;
    }
    const path = await FileManagerUtil.getSavePath(folder, `${Date.now()}.${type}`);
    return path && camera === this.camera ? { camera, path } : null;
  }

  private async takePicture() {
    const { camera } = this;
    try {
      const photo = await this.prepare(SaveTypePath.ServiceGroupImg, 'jpg');
      if (!photo) return log('拍照完成，没有拍摄到照片');
      await photo.camera.takePicture(photo.path);
      log(`拍照完成，文件路径${photo.path}`);
      this.review(photo, null);
    } catch (error) {
      this.report(camera, '拍摄照片异常', error);
    }
  }

  private async startRecord(): Promise<Recording | null> {
    const { camera } = this;
    try {
      const video = await this.prepare(SaveTypePath.ServiceGroupVideo, 'mp4');
      if (!video) return null;
      await video.camera.startRecording();
      log(`开始拍摄视频，文件路径${video.path}`);
      return { ...video, startTime: Date.now() };
    } catch (error) {
      this.report(camera, '拍摄视频异常', error);
      return null;
    }
  }

  /** Ends the recording. If the recorder is still starting, waits for that first. */
  private async endRecord() {
    const { recording } = this;
    const video = await recording;
    try {
      if (!video || video.camera !== this.camera) return log('拍摄视频未完成');
      const elapsed = Date.now() - video.startTime;
      const isShort = elapsed < SHORTEST_FILM;
      // Ignore this error for a short recording: a recorder that is stopped right after its start may have no data yet.
      await video.camera.stopRecording(video.path).catch(error => (isShort ? null : Promise.reject(error)));
      log(`拍摄视频完成，文件路径${video.path}`);
      if (isShort) ToastUtil.show('录制时间过短');
      else this.review(video, Math.trunc(elapsed / 1000));
    } catch (error) {
      this.report(video!.camera, '拍摄视频异常', error);
    } finally {
      if (recording === this.recording) this.recording = null;
    }
  }

  /** Shows an error, unless `camera` has been closed meanwhile, as by an incoming call: that aborts its work. */
  private report(camera: CameraController | null, fault: string, error: unknown) {
    log(`${fault}：${describe(error)}`);
    if (camera === this.camera) ToastUtil.show(`${fault}${describe(error)}`);
  }

  private review({ camera, path }: Omit<Recording, 'startTime'>, duration: number | null) {
    if (camera !== this.camera) return;
    this.shot = { path, isUpright: camera.isUpright, duration };
    this.release();
  }
}
