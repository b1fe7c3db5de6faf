import { permissions } from '@/platform/device/permissions';
import { LogUtil } from '@/platform/log_util';
import { files } from '@/platform/storage/files';
import { ask } from '@/vesk_base/api/ask';
import { VeskFileUploadType, VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { realText } from '@/vesk_base/utils/real_text';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { EquipmentSendAudioApi, EquipmentServeRecordApi } from '../../../api/cameras/equipment_apis';
import type { DeviceDetailArg } from '../device_detail_arg';

const VIEWING_SECONDS = 3;
const NO_BATTERY = -1;

/** One visit to a camera's page. The page controls the player and reports its state here. */
export class DecorationLiveViewModel extends ViewStateModel {
  readonly serveRecordId: number | null;
  /** True if the camera can pan and tilt. */
  readonly isMainCamera: boolean;
  /** In percent; null for a camera without a battery. */
  readonly equipmentBatteryStatus: number | null;
  readonly trackParams: { homeId_var: string; CameraId_var: string };

  /** True while the stream is playing, according to the player's last event. */
  isFinishVideo = false;
  fullScreenFlag = false;
  isSoundOn = true;

  private playingTimer?: ReturnType<typeof setInterval>;

  constructor(private readonly arg: DeviceDetailArg) {
    super();
    this.serveRecordId = arg.id;
    this.isMainCamera = arg.equipmentDeviceType === 1;
    this.equipmentBatteryStatus =
      arg.equipmentBatteryStatus === NO_BATTERY ? null : arg.equipmentBatteryStatus;
    this.trackParams = { homeId_var: String(arg.estateId), CameraId_var: String(arg.equipmentId) };
  }

  connect() {
    this.track('connectCamera');
    void this.initVoice();
  }

  updatePlayState(playing = true) {
    this.isFinishVideo = playing;
    if (playing && !this.playingTimer) {
      this.track('startCameraVideo', { playStatus_var: '加载成功' });
      this.playingTimer = setInterval(
        () => this.track('CameraVideoTime', { duration_var: String(VIEWING_SECONDS) }),
        VIEWING_SECONDS * 1000,
      );
    }
    this.notifyListeners();
  }

  /** Loads a new access token for the player. Returns the old one if that fails. */
  async renewToken() {
    const { result } = await this.ask(new EquipmentServeRecordApi(), {}, { quiet: true });
    const token = result?.find(it => it.id === this.serveRecordId)?.liveAccessToken;
    if (token) this.arg.liveAccessToken = token;
    return this.arg.liveAccessToken;
  }

  setFullScreen(full = true) {
    this.fullScreenFlag = full;
    this.notifyListeners();
  }

  toggleSound() {
    this.isSoundOn = !this.isSoundOn;
    this.notifyListeners();
  }

  /** Asks for the permissions to record, and tells the user when one is missing. Returns whether all are granted. */
  async initVoice(): Promise<boolean> {
    let isGranted = true;
    for (const it of PermissionUtil.devicePermissions([PermissionGroup.storage, PermissionGroup.microphone]))
      if (!(await permissions.request(it))) isGranted = false;
    if (!isGranted) ToastUtil.show('需要打开存储和录音的权限');
    return isGranted;
  }

  /** Uploads a recording for the camera to play, and shows the result. Continues after the page has closed. */
  async sendAudio(path: string, duration: number) {
    const isSent = await this.uploadAndPost(path).catch(error => LogUtil.e(error));
    if (!isSent) return ToastUtil.showNegativeToast('语音发送失败');
    void VeskEventTracker.trackCustomEvent('cameraCallSend', {
      CameraId_var: this.trackParams.CameraId_var,
      callDuration_var: realText(duration),
    });
    ToastUtil.showPositiveToast('语音发送成功');
  }

  override dispose() {
    if (this.disposed) return;
    super.dispose();
    clearInterval(this.playingTimer);
    this.track('disconnectCamera');
    if (this.isFinishVideo) this.track('endCameraVideo');
  }

  /** Uploads a recording and posts it to the camera. The server expects WAV data in a file that is named ".mp3". */
  private async uploadAndPost(path: string): Promise<boolean> {
    if (this.serveRecordId === null) return false;
    const copy = `${files.documents}/${Date.now()}.mp3`;
    const left = [await files.read(path)];
    await files.write(copy, async () => left.pop() ?? null);
    try {
      const [file] = await VeskUploaderUtil.uploadFiles([copy], VeskFileUploadType.NORMAL);
      if (!file?.fileUrl) return false;
      const params = { id: this.serveRecordId, audioUrl: file.fileUrl };
      return (await ask(new EquipmentSendAudioApi(), params, { quiet: true })).success;
    } finally {
      await files.delete(copy).catch(error => LogUtil.e(error));
    }
  }

  private track(event: string, more: Record<string, string> = {}) {
    void VeskEventTracker.trackCustomEvent(event, { ...this.trackParams, ...more });
  }
}
