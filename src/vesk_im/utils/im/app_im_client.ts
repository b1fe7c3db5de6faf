import type { ConnectFailedEntity } from '@/easy_im/entity/connection_entity';
import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import type { UserEntity } from '@/easy_im/entity/user_entity';
import { ImClient } from '@/easy_im/im_client';
import type { ImConnectionListener } from '@/easy_im/listeners';
import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { ConnectEvent, KickedOfflineEvent, UserSigExpiredEvent } from '../../event/connection_event';
import { VeskIM } from '../../vesk_im';
import { VeskIMApplication } from '../../vesk_im_application';
import { ImErrorUtil } from '../error_util';
import { ConversationManager } from './managers/conversation_manager';
import { GroupManager } from './managers/group_manager';
import { InitManager } from './managers/init_manager';
import { LoginManager } from './managers/login_manager';
import { MessageManager } from './managers/message_manager';
import { SignalingManager } from './managers/signaling_manager';
import { UserManager } from './managers/user_manager';

/** The SDK still delivers what it had in hand when its listeners changed. */
const PAUSE = 50;

/** What the app does with the message service: its managers, and the events that the SDK's callbacks become. */
export class AppImClient implements ImConnectionListener {
  private static made?: AppImClient;

  /** Made on first use, since its managers need it too. */
  static get instance(): AppImClient {
    return (AppImClient.made ??= new AppImClient());
  }

  readonly initManager = new InitManager();
  readonly loginManager = new LoginManager();
  readonly userManager = new UserManager();
  readonly conversationManager = new ConversationManager();
  readonly messageManager = new MessageManager();
  readonly groupManager = new GroupManager();
  readonly signalingManager = new SignalingManager();
  /** The SDK's conversations as last heard of, by their ids. */
  readonly conversationCache = new Map<string, ConversationEntity>();

  private registration?: ReturnType<typeof setTimeout>;

  private get listeners() {
    const { signalingManager, conversationManager, messageManager, groupManager } = this;
    return [signalingManager, conversationManager, messageManager, groupManager];
  }

  initTencentListeners() {
    this.unInitTencentListeners();
    this.registration = setTimeout(() => {
      ImClient.instance.initTencentListener();
      ImClient.instance.addConnectionListener(this);
      for (const manager of this.listeners) manager.addListener();
    }, PAUSE);
  }

  unInitTencentListeners() {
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

  onConnectFailed({ code, error }: ConnectFailedEntity) {
    VeskApplication.eventBus.fire(new ConnectEvent(false));
    ImErrorUtil.handleImErrorCode(code === null ? null : String(code), error, false);
  }

  onKickedOffline() {
    VeskIMApplication.instance.reset();
    VeskIMApplication.instance.removeEventBusListener();
    VeskApplication.eventBus.fire(new KickedOfflineEvent());
  }

  onUserSigExpired() {
    VeskApplication.eventBus.fire(new UserSigExpiredEvent());
  }

  onSelfInfoUpdated(profile: UserEntity) {
    VeskIM.instance.updateVeskUserInfo(profile);
  }
}
