import { ChangeNotifier } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { WavRecorder } from '@/platform/media/sound/wav_recorder';
import { files } from '@/platform/storage/files';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

/** Duration of a long press in milliseconds, and how far the finger may move during it. */
const LONG_PRESS = 500;
const SLOP = 18;
/** The recording ends automatically when `talkSeconds` reaches this number. */
const LAST_COUNT = 30;
/** Moving the finger up by more than this many pixels cancels the message. */
const CANCEL_DISTANCE = 50;

interface Owner {
  /** Asks for the permission to record. */
  mayRecord(): Promise<boolean>;
  onStarted(): void;
  /** Sends the recorded file, which is deleted afterwards. */
  send(path: string, seconds: number): Promise<void>;
}

/** Records a voice message while the user holds the button, and stops as soon as the finger leaves it. */
export class PushToTalk extends ChangeNotifier {
  /** False from the start of a recording until the recorder has returned the file. */
  isTalkIdle = true;
  isRecording = false;
  isCancelTalk = false;
  talkSeconds = 1;
  /** The sound level, from 0 to 1. */
  level = 0;

  private readonly recorder = new WavRecorder();
  /** The current touch; null without one. A pending permission request compares it to see that the touch has ended. */
  private hold: { startY: number } | null = null;
  private longPress?: ReturnType<typeof setTimeout>;
  private talkTimer?: ReturnType<typeof setInterval>;

  constructor(private readonly owner: Owner) {
    super();
    this.recorder.started.listen(() => this.startTimer());
    this.recorder.stopped.listen(({ path, seconds }) => void this.handOver(path, seconds));
    this.recorder.amplitude.listen(level => {
      this.level = level;
      this.notifyListeners();
    });
  }

  get talkLabel() {
    if (this.isTalkIdle) return '按住说话';
    return this.isCancelTalk ? '松开手指,取消发送' : '松开发送';
  }

  touch(y: number) {
    this.longPress = setTimeout(() => void this.press(y), LONG_PRESS);
  }

  /** Starts recording after a long press. */
  async press(startY: number) {
    if (!this.isTalkIdle) return;
    const hold = (this.hold = { startY });
    if (!(await this.owner.mayRecord()) || this.hold !== hold) return;
    this.isTalkIdle = false;
    this.isRecording = true;
    this.notifyListeners();
    if (await this.recorder.start(`${files.documents}/${Date.now()}.wav`)) return;
    ToastUtil.show('无法录音，请检查麦克风');
    this.becomeIdle();
  }

  /** The finger has moved to `y`. `distance` is measured from the start of the touch. */
  move(y: number, distance = 0) {
    if (distance > SLOP) clearTimeout(this.longPress);
    if (!this.isRecording || !this.hold) return;
    this.isCancelTalk = this.hold.startY - y > CANCEL_DISTANCE;
    this.notifyListeners();
  }

  release() {
    clearTimeout(this.longPress);
    this.hold = null;
    if (!this.isRecording) return;
    this.isRecording = false;
    clearInterval(this.talkTimer);
    void this.recorder.stop();
    this.notifyListeners();
  }

  /** Ends the touch without sending, when the system or the page has cancelled it. */
  cancel() {
    if (this.isRecording) this.isCancelTalk = true;
    this.release();
  }

  override dispose() {
    this.recorder.dispose();
    this.cancel();
    super.dispose();
  }

  private startTimer() {
    this.talkTimer = setInterval(() => {
      this.talkSeconds++;
      if (this.talkSeconds === LAST_COUNT) this.release();
      else this.notifyListeners();
    }, 1000);
    this.owner.onStarted();
  }

  private async handOver(path: string, seconds: number) {
    const isWanted = !this.isCancelTalk;
    this.becomeIdle();
    if (seconds < 1) ToastUtil.show('时长小于1秒');
    else if (isWanted) await this.owner.send(path, seconds);
    if (seconds > 0) await files.delete(path).catch(error => LogUtil.e(error));
  }

  private becomeIdle() {
    this.isTalkIdle = true;
    this.isRecording = false;
    this.isCancelTalk = false;
    this.talkSeconds = 1;
    this.notifyListeners();
  }
}
