/*
 * Connects the SDK to the app's event bus through one shared client. When `initManager` has
 * started the SDK, it calls `initTencentListeners`, which removes whatever is registered, waits
 * for `PAUSE`, adds this client and the managers in `listeners`, and then lets the SDK deliver.
 * Connection callbacks arrive here and become events, while those for conversations, messages,
 * groups and signals go to the managers. `conversationCache` is shared with `conversationManager`,
 * which fills it.
 */
import type { ConnectFailedEntity } from '@/easy_im/entity/connection_entity';
import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import type { UserEntity } from '@/easy_im/entity/user_entity';
import { ImClient } from '@/easy_im/im_client';
import type { ImConnectionListener } from '@/easy_im/listeners';
import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import {
  ConnectEvent,
  KickedOfflineEvent,
  UserSigExpiredEvent,
  UserUpdateEvent,
} from '../../event/connection_event';
import { imContext } from '../../im_context';
import { ImErrorUtil } from '../error_util';
import { chats } from './chats';
import { ConversationManager } from './managers/conversation_manager';
import { GroupManager } from './managers/group_manager';
import { InitManager } from './managers/init_manager';
import { LoginManager } from './managers/login_manager';
import { MessageManager } from './managers/message_manager';
import { SignalingManager } from './managers/signaling_manager';
import { UserManager } from './managers/user_manager';

/** Milliseconds in which the SDK may still deliver old events after its listeners have been removed. */
const PAUSE = 50;

/** The app's access to the message service: managers for its functions, and app events for the SDK's callbacks. */
export class AppImClient implements ImConnectionListener {
  static readonly instance = new AppImClient();

  /** The latest state of each conversation that the SDK has reported, by id. */
  readonly conversationCache = new Map<string, ConversationEntity>();
  /**
   * The arrow function keeps `this` and reads `listeners` only once the SDK has started, when the
   * managers declared below exist.
   */
  readonly initManager = new InitManager(() => this.initTencentListeners());
  readonly loginManager = new LoginManager();
  readonly userManager = new UserManager();
  readonly conversationManager = new ConversationManager(this.conversationCache);
  readonly messageManager = new MessageManager();
  readonly groupManager = new GroupManager();
  readonly signalingManager = new SignalingManager();

  /**
   * The registration that waits for `PAUSE` to end, kept so that it can be cancelled.
   */
  private registration?: ReturnType<typeof setTimeout>;

  /**
   * Adding and removing both use this list, so a manager that is put here is also removed again.
   */
  private get listeners() {
    const { signalingManager, conversationManager, messageManager, groupManager } = this;
    return [signalingManager, conversationManager, messageManager, groupManager];
  }

  /**
   * Repeated calls leave one registration: with calls at 0 ms and 30 ms, the first timer is
   * cleared and the listeners are added at 80 ms.
   */
  initTencentListeners() {
    this.unInitTencentListeners();
    this.registration = setTimeout(() => {
      ImClient.instance.addConnectionListener(this);
      for (const manager of this.listeners) manager.addListener();
      // Must come last: it immediately delivers the events that have been held back meanwhile.
      ImClient.instance.initTencentListener();
    }, PAUSE);
  }

  unInitTencentListeners() {
    // Without this, a registration that is still waiting would add the listeners again after they
    // have been removed.
    clearTimeout(this.registration);
    ImClient.instance.removeConnectionListener(this);
    for (const manager of this.listeners) manager.removeListener();
    ImClient.instance.unInitTencentListener();
  }

  onConnecting() {
    LogUtil.v('AppImClient IM SDK 连接中...');
  }

  onConnected() {
    VeskApplication.eventBus.fire(new ConnectEvent(true));
    LogUtil.v('AppImClient IM SDK 已连接');
  }

  /**
   * A null code is passed on as null, because `String(null)` would turn it into the text "null".
   */
  onConnectFailed({ code, error }: ConnectFailedEntity) {
    VeskApplication.eventBus.fire(new ConnectEvent(false));
    ImErrorUtil.handleImErrorCode(code === null ? null : String(code), error, false);
  }

  /**
   * The chats are reset before the event is fired, so its listeners find them in that state.
   * Without current chats, only the event remains.
   */
  onKickedOffline() {
    chats.current?.reset();
    chats.current?.removeEventBusListener();
    VeskApplication.eventBus.fire(new KickedOfflineEvent());
  }

  onUserSigExpired() {
    VeskApplication.eventBus.fire(new UserSigExpiredEvent());
  }

  /**
   * The context changes only while it has a user, but the event is fired in either case. It takes
   * the picture first, then the name.
   */
  onSelfInfoUpdated({ nickName, faceUrl }: UserEntity) {
    if (imContext.imUser) Object.assign(imContext, { nickName, faceUrl });
    VeskApplication.eventBus.fire(new UserUpdateEvent(faceUrl, nickName));
  }
}
