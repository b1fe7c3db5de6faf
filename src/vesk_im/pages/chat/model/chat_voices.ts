import { ChangeNotifier } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { hearing } from '@/platform/media/sound/hearing';
import { VoicePlayer } from '@/platform/media/sound/voice_player';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import type { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';

import { fetchVoice } from './message_files';

/** Plays the voice messages of a chat, one at a time. It notifies when a row's `isVoicePlaying` has changed. */
export class ChatVoices extends ChangeNotifier {
  private readonly player = new VoicePlayer();
  private readonly fetching = new Map<ChatMessageEntity, Promise<string | null>>();
  /** The message that plays, or that will play once its file has loaded. */
  private wanted: ChatMessageEntity | null = null;

  constructor() {
    super();
    this.player.completed.listen(() => this.stop());
  }

  async toggle(entry: ChatMessageEntity) {
    if (entry.isVoicePlaying) return this.stop();
    if (entry === this.wanted) return;
    if (hearing.isCalling) return ToastUtil.show('通话中，无法播放语音');
    this.stop();
    this.wanted = entry;
    const path = await this.fetch(entry);
    if (entry !== this.wanted) return;
    if (!path) {
      this.wanted = null;
      return ToastUtil.show('语音加载失败，请重试');
    }
    if (!(await this.player.play(path)) || entry !== this.wanted) return;
    entry.isVoicePlaying = true;
    this.notifyListeners();
  }

  /** With `entry`, stops only if that message is playing. */
  stop(entry = this.wanted) {
    if (!entry || entry !== this.wanted) return;
    this.wanted = null;
    this.player.stop();
    entry.isVoicePlaying = false;
    this.notifyListeners();
  }

  override dispose() {
    this.stop();
    this.player.dispose();
    super.dispose();
  }

  private fetch(entry: ChatMessageEntity) {
    const work =
      this.fetching.get(entry) ??
      fetchVoice(entry)
        .catch(error => {
          LogUtil.v(error, { tag: 'VeskIM' });
          return null;
        })
        .finally(() => this.fetching.delete(entry));
    this.fetching.set(entry, work);
    return work;
  }
}
