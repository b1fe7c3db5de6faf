import { PubLiveGioManage } from '@/vesk_im/utils/live/pub_live_gio_manage';
import { VeskIM } from '@/vesk_im/vesk_im';
import { GroupChatEvent, PushMessageEvent, SingleChatEvent } from '@/vesk_webview/event/web_events';

import { SignIn } from '../../app/sign_in';
import { Global } from '../../config/global';
import { Binding } from './binding';

/** Ignores requests that follow the previous one within this many milliseconds. */
const TAP_WINDOW = 1000;

/** Opens chats for web pages. */
export class ChatBinding extends Binding {
  private lastRequest = -Infinity;

  override start() {
    const chats = VeskIM.instance;
    this.on(SingleChatEvent, ({ userId, userName, c2cReplyApi, textData }) =>
      this.enter('单聊', () =>
        chats.enterC2CConversation(userId, userName, { c2cReplyApi, textData, isNameClaimed: true }),
      ),
    );
    this.on(GroupChatEvent, ({ id }) => this.enter('群聊', () => chats.enterServiceGroupConversation(id)));
    this.on(PushMessageEvent, ({ textData, originType, skuId, spuName }) => {
      if (originType && Global.isLoginUserAccount())
        PubLiveGioManage.liveConsultClick(String(skuId), spuName);
      return this.enter('客服', () => chats.enterCustomerServiceConversation(textData ? { textData } : {}));
    });
  }

  /** Opens a chat, or the login page for a visitor. In that case `source` names the chat for analytics. */
  private enter(source: string, enter: () => Promise<void>): Promise<void> | void {
    if (!Global.isLoginUserAccount()) return SignIn.runFrom(source);
    const sinceLast = Date.now() - this.lastRequest;
    this.lastRequest = Date.now();
    if (sinceLast > TAP_WINDOW) return enter();
  }
}
