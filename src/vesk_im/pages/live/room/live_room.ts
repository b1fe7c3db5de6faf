import { PubLiveMsgActionVm } from '../chat/pub_live_msg_action_vm';
import { PubLivePlayScreenVm } from '../co_stream/pub_live_play_screen_vm';
import { PubLiveTRTCManager } from '../co_stream/pub_live_trtc_manager';
import { PubLivePageIm } from './pub_live_page_im';
import { PubLiveVm } from './pub_live_vm';
import type { PublicLiveArg } from './public_live_arg';

/** The view models of one room. Starts and disposes them in the right order. */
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

  /** Starts everything that does not need the user to be a member of the room's group. */
  open() {
    this.vm.initData();
    this.screen.initData();
    this.chat.initData();
  }

  async join() {
    PubLiveTRTCManager.instance.configParams(this.screen);
    // Without its layout (`shareType`) the video has no height. If that has failed to load, try again after joining.
    const isMember = await this.link.initGroupIm();
    if (isMember && !this.screen.shareType) await this.screen.getShareTypeAndExternalPlayUrl();
    this.screen.setUsualShape();
  }

  /** Loads the current state after a reconnect: the app has missed all events, perhaps even the end of the live. */
  private async catchUp() {
    if (!(await this.link.initGroupIm({ isQuiet: true }))) return;
    await Promise.all([this.screen.catchUp(), this.chat.getChatHistory()]);
  }

  /** Called when the room is visible again. Another room may have taken over the heartbeat and the TRTC manager. */
  resume() {
    PubLiveTRTCManager.instance.configParams(this.screen);
    this.vm.sendHeartbeatMessage();
  }

  /** Disposes `screen` first: it ends co-streaming, for which `PubLiveTRTCManager` still has to know the room. */
  dispose() {
    this.screen.dispose();
    PubLiveTRTCManager.instance.disposeConfig(this.screen);
    this.link.dispose();
    this.chat.dispose();
    this.vm.dispose();
  }
}
