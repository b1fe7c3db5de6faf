import { PubLiveMsgActionVm } from '../chat/pub_live_msg_action_vm';
import { PubLivePlayScreenVm } from '../co_stream/pub_live_play_screen_vm';
import { PubLiveTRTCManager } from '../co_stream/pub_live_trtc_manager';
import { PubLivePageIm } from './pub_live_page_im';
import { PubLiveVm } from './pub_live_vm';
import type { PublicLiveArg } from './public_live_arg';

/** The view models of one room, and the order in which they begin and end. */
export class LiveRoom {
  readonly vm: PubLiveVm;
  readonly screen: PubLivePlayScreenVm;
  readonly chat: PubLiveMsgActionVm;
  private readonly link: PubLivePageIm;

  constructor(arg: PublicLiveArg) {
    this.vm = new PubLiveVm(arg);
    this.screen = new PubLivePlayScreenVm(this.vm);
    this.chat = new PubLiveMsgActionVm(this.vm);
    this.link = new PubLivePageIm(this.vm, this.chat, () => void this.catchUp());
  }

  /** All that needs no membership. */
  open() {
    this.vm.initData();
    this.screen.initData();
    this.chat.initData();
  }

  async join() {
    PubLiveTRTCManager.instance.configParams(this.screen);
    // Without its share type the picture has no height, so a question that has failed is asked again.
    const isMember = await this.link.initGroupIm();
    if (isMember && !this.screen.shareType) await this.screen.getShareTypeAndExternalPlayUrl();
    this.screen.setUsualShape();
  }

  /** Nobody has told the room what happened during a gap in the connection, not even that it has ended. */
  private async catchUp() {
    if (!(await this.link.initGroupIm({ isQuiet: true }))) return;
    await Promise.all([this.screen.catchUp(), this.chat.getChatHistory()]);
  }

  /** The page that has covered the room may have shown another, which took the heartbeat and the manager. */
  resume() {
    PubLiveTRTCManager.instance.configParams(this.screen);
    this.vm.sendHeartbeatMessage();
  }

  /** The microphone goes first, while the room is still known to the real-time service's manager. */
  dispose() {
    this.screen.dispose();
    PubLiveTRTCManager.instance.disposeConfig(this.screen);
    this.link.dispose();
    this.chat.dispose();
    this.vm.dispose();
  }
}
