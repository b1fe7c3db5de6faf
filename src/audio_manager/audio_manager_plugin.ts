import { MethodChannel } from '@/platform/native/channel';

const channel = new MethodChannel('audio_manager');

export class AudioManagerPlugin {
  /** Asks the system to pause other apps' sound. Resolves with the system's result code. */
  static requestAudioFocus = () => channel.invoke<number>('requestAudioFocus');
}
