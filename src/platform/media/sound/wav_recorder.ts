import { Emitter } from '../../emitter';
import { LogUtil } from '../../log_util';
import { pause } from '../../pause';
import { files } from '../../storage/files';
import { hearing } from './hearing';
import { openMicrophone } from './microphone';
import type { Microphone } from './microphone_types';
import { levelOf, toWav } from './wav';

/** Milliseconds between two `amplitude` events. */
const LEVEL_INTERVAL = 100;
/**
 * Milliseconds to wait for videos to pause before the microphone opens. On iOS expo-video changes the audio session
 * after a pause, on a thread of its own (VideoManager.swift). That would cut off a microphone that is already open.
 */
export const SILENCING_TIME = 100;

interface Take {
  path: string;
  chunks: Float32Array[];
  /** Null until the microphone is open. */
  microphone: Microphone | null;
  /** Ends the registration with `hearing`, which lets videos play again. */
  end: () => void;
}

async function shut(microphone: Microphone | null, end: () => void) {
  await microphone?.close();
  end();
}

/** Records voice messages as WAV files. Neither requests the permission nor shows messages. */
export class WavRecorder {
  readonly started = new Emitter();
  /** Fires once for each successful `start`. If `seconds` is 0, there is no file. */
  readonly stopped = new Emitter<{ path: string; seconds: number }>();
  /** The level from 0 to 1, ten times a second. */
  readonly amplitude = new Emitter<number>();

  private take: Take | null = null;
  private isDisposed = false;

  get isRecording() {
    return this.take !== null;
  }

  /** Resolves to false if the microphone is not available, as during a call, or if another recording is running. */
  async start(path: string): Promise<boolean> {
    if (this.take || this.isDisposed || hearing.isCalling) return false;
    const wasQuiet = hearing.isQuiet;
    const end = hearing.record();
    const take: Take = (this.take = { path, chunks: [], microphone: null, end });
    let lastReport = 0;
    let loudest = 0;
    try {
      if (!wasQuiet) await pause(SILENCING_TIME);
      const hear = (samples: Float32Array) => {
        if (this.take !== take) return;
        take.chunks.push(samples);
        loudest = Math.max(loudest, levelOf(samples));
        if (Date.now() - lastReport < LEVEL_INTERVAL) return;
        lastReport = Date.now();
        this.amplitude.emit(loudest);
        loudest = 0;
      };
      if (this.take === take) take.microphone = await openMicrophone(hear);
    } catch (error) {
      LogUtil.v(`microphone: ${String(error)}`);
      if (this.take === take) this.take = null;
      end();
      return false;
    }
    if (this.take === take) {
      this.started.emit();
    } else {
      // `stop` was called before the microphone was open.
      void shut(take.microphone, end);
      this.stopped.emit({ path, seconds: 0 });
    }
    return true;
  }

  /** May be called at any time, and more than once. */
  async stop() {
    const { take } = this;
    this.take = null;
    if (!take?.microphone) return;
    void shut(take.microphone, take.end);
    if (this.isDisposed) return;
    const seconds = await this.save(take, take.microphone.sampleRate);
    this.stopped.emit({ path: take.path, seconds });
  }

  /** Discards a running recording. */
  dispose() {
    this.isDisposed = true;
    for (const it of [this.started, this.stopped, this.amplitude]) it.clear();
    void this.stop();
  }

  private async save({ path, chunks }: Take, sampleRate: number) {
    const { bytes, seconds } = toWav(chunks, sampleRate);
    if (!seconds) return 0;
    const left = [bytes];
    try {
      await files.write(path, async () => left.pop() ?? null);
      if (this.isDisposed) await files.delete(path);
      return seconds;
    } catch (error) {
      LogUtil.v(`recording: ${String(error)}`);
      return 0;
    }
  }
}
