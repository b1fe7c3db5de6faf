import { MethodChannel } from '@/platform/native/channel';

const channel = new MethodChannel('audio_manager');

export class AudioManagerPlugin {
  /** Asks other apps to be quiet. The system's answer is a number of its own. */
  static requestAudioFocus = () => channel.invoke<number>('requestAudioFocus');
}
