import { permissions } from '@/platform/device/permissions';
import { vibrate } from '@/platform/device/vibration';
import { ChangeNotifier } from '@/platform/emitter';
import { WavRecorder } from '@/platform/media/sound/wav_recorder';
import { files } from '@/platform/storage/files';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { ChatRecordState } from '../../config/vesk_im_config';
import { DateUtils } from '../../utils/date_utils';

/** Moving the finger up or down by more pixels than this cancels the recording. */
const CANCEL_DISTANCE = 100;
const MAX_SECONDS = 60;
const PRESS_PAUSE_SECONDS = 0.5;
const WARNING_TIME = 2000;
const BUZZ_TIME = 60;

/** The volume icon shows one more bar for each of these amplitudes that is exceeded. */
const VOLUME_STEPS = [0, 0.2, 0.3, 0.4, 0.5, 0.6];

interface Options {
  /** Called first, to stop sounds that the microphone would record. */
  onPress: () => void;
  onSend: (path: string, seconds: number) => void;
}

/** Records a voice message for as long as a finger holds the button. */
export class VoiceRecording extends ChangeNotifier {
  recordState = ChatRecordState.normal;
  recordSeconds = 0;
  /** From 0 to 6. */
  volume = 0;

  private readonly recorder = new WavRecorder();
  /** The finger that holds the button. */
  private finger: { startY: number } | null = null;
  /** Remembered, because a browser may report "not granted" even after the user has granted the permission. */
  private hasPermission = false;
  private startTime = 0;
  private tickTimer?: ReturnType<typeof setInterval>;
  private warningTimer?: ReturnType<typeof setTimeout>;

  constructor(private readonly options: Options) {
    super();
    this.recorder.started.listen(() => this.onStarted());
    this.recorder.stopped.listen(({ path, seconds }) => this.onStopped(path, seconds));
    this.recorder.amplitude.listen(amplitude => {
      this.volume = VOLUME_STEPS.filter(it => amplitude > it).length;
      this.notifyListeners();
    });
  }

  async press(startY: number) {
    if (this.recordState !== ChatRecordState.normal) return;
    const finger = (this.finger = { startY });
    this.options.onPress();
    if (!(await this.mayRecord()) || finger !== this.finger) return;
    // If the phone's clock has been set back since the last press, the time between the two is unknown.
    const isPast = this.startTime <= Date.now();
    if (isPast && !DateUtils.compareDate(this.startTime, Date.now(), PRESS_PAUSE_SECONDS))
      return ToastUtil.show('请勿频繁点击~');
    this.startTime = Date.now();
    this.recordSeconds = this.volume = 0;
    this.changeState(ChatRecordState.recording);
    if (await this.recorder.start(`${files.documents}/${this.startTime}.wav`)) return;
    this.hasPermission = false;
    this.changeState(ChatRecordState.normal);
    ToastUtil.show('无法使用麦克风');
  }

  move(y: number) {
    if (!this.finger || !this.recorder.isRecording) return;
    const wantsToCancel = Math.abs(y - this.finger.startY) > CANCEL_DISTANCE;
    this.changeState(wantsToCancel ? ChatRecordState.waitCancel : ChatRecordState.recording);
  }

  /** The finger has been lifted, or the system has cancelled the touch. */
  release() {
    this.finger = null;
    clearInterval(this.tickTimer);
    void this.recorder.stop();
  }

  /** Discards the current recording. */
  cancel() {
    if (this.recorder.isRecording) this.changeState(ChatRecordState.waitCancel);
    this.release();
  }

  override dispose() {
    this.recorder.dispose();
    this.release();
    clearTimeout(this.warningTimer);
    super.dispose();
  }

  /**
   * Whether recording may start. False if the permission is granted only now: the finger has left the button for that.
   */
  private async mayRecord() {
    const { microphone } = PermissionGroup;
    if (this.hasPermission || (await permissions.isGranted(microphone))) return true;
    if (!((await permissions.isBlocked(microphone)) && (await permissions.openSettings())))
      this.hasPermission = await PermissionUtil.request(microphone);
    return false;
  }

  private onStarted() {
    vibrate(BUZZ_TIME);
    this.tickTimer = setInterval(() => {
      this.recordSeconds++;
      this.notifyListeners();
      if (this.recordSeconds >= MAX_SECONDS) this.release();
    }, 1000);
  }

  private onStopped(path: string, seconds: number) {
    const isCancelled = this.recordState === ChatRecordState.waitCancel;
    const isShort = !isCancelled && seconds < 1;
    this.recordSeconds = 0;
    this.changeState(isShort ? ChatRecordState.shortDuration : ChatRecordState.normal);
    if (isShort) this.warningTimer = setTimeout(() => this.changeState(ChatRecordState.normal), WARNING_TIME);
    if (isCancelled || isShort) files.delete(path).catch(() => {});
    else this.options.onSend(path, Math.floor(seconds));
  }

  private changeState(state: ChatRecordState) {
    if (state === this.recordState) return;
    this.recordState = state;
    this.notifyListeners();
  }
}
