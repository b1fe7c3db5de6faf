import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { CustomMessageNode, type MessageNode } from '@/easy_im/entity/message_node';
import { ImClient } from '@/easy_im/im_client';
import type { ImMessageListener } from '@/easy_im/listeners';
import { LogUtil } from '@/platform/log_util';
import { charactersOf } from '@/vesk_base/utils/text_formatters';
import { VeskApplication } from '@/vesk_base/vesk_application';

import {
  ApplicationAction,
  CallAction,
  LiveChatImApplyForLianMaiBean,
  LiveChatIMCameraDataBean,
  LiveLookProductBean,
  LiveMessageType,
} from '../../../entity/live/live_message_entities';
import { ImLiveFloatMsgEvent } from '../../../event/live_event';
import { imContext } from '../../../im_context';
import { ConversationUtil } from '../../../utils/conversation_util';
import { ImErrorUtil } from '../../../utils/error_util';
import { AppImClient } from '../../../utils/im/app_im_client';
import { EXTENSION, LIVE_URL } from './group_fields';

const GOES_SHOPPING = '正去购买商品';
/** Milliseconds after which a message counts as lost if the SDK has not reported its result. */
const SEND_TIMEOUT = 30_000;

export const customNode = (content: object) => CustomMessageNode.of(JSON.stringify(content));

/** Masks a name for other viewers: only the first and the last character remain. */
export function maskName(name: string | null) {
  const letters = charactersOf(name ?? '');
  return `${letters[0] ?? ''}***${letters.length > 2 ? letters.at(-1) : ''}`;
}

/**
 * Sends a viewer's messages to the room and its anchor. Each method resolves to the sent message, or null if it fails.
 */
export class LiveIm {
  constructor(
    private readonly groupID: string,
    private readonly anchorId: string,
  ) {}

  sendToGroup = (node: MessageNode) => this.deliver({ node, groupID: this.groupID });

  sendApplicationMettingMessage = () => this.signal(LiveMessageType.application, ApplicationAction.apply);
  sendCancalMettingMessage = () => this.signal(LiveMessageType.application, ApplicationAction.withdraw);
  sendRefuseMettingMessage = () => this.signal(LiveMessageType.call, CallAction.refuse);
  sendInitiativeHangupMessage = () => this.signal(LiveMessageType.call, CallAction.hangUp);

  /** Tells the anchor that the user accepts to co-stream, at first without a camera. */
  sendC2CAcceptMettingMessage() {
    const content = { type: LiveMessageType.call, action: CallAction.accept, cameraStatus: 0 };
    return this.tellAnchor(LiveChatIMCameraDataBean.fromJson(content));
  }

  async sendLookProductMessage(nickName: string | null) {
    const name = nickName ?? (await this.getOwnNickName()) ?? '';
    const params = {
      customerNickName: name,
      operationName: GOES_SHOPPING,
      fullShowText: `${maskName(name)} ${GOES_SHOPPING}`,
    };
    const content = LiveLookProductBean.fromJson({ params, type: LiveMessageType.purchase });
    const sent = await this.sendToGroup(customNode(content));
    if (sent) VeskApplication.eventBus.fire(new ImLiveFloatMsgEvent(sent.msgID, name, GOES_SHOPPING));
  }

  /** The custom fields of the room's group; null if it no longer exists or the message service does not answer. */
  async getGroupInfo() {
    const [group] = await AppImClient.instance.groupManager
      .getGroupsInfo({ groupIDList: [this.groupID] })
      .catch(nothing);
    const custom = group?.customInfo;
    return group ? { extension: custom?.[EXTENSION] ?? null, liveUrl: custom?.[LIVE_URL] ?? null } : null;
  }

  /** The user's name in the group; null if the user is not a member. */
  async getOwnNickName() {
    const { tid } = imContext;
    const members = await AppImClient.instance.groupManager
      .getGroupMembersInfo({ groupID: this.groupID, memberList: [tid ?? ''] })
      .catch(nothing);
    return members.find(it => it.userID === tid)?.nickName ?? null;
  }

  private signal(type: LiveMessageType, action: number) {
    return this.tellAnchor(LiveChatImApplyForLianMaiBean.fromJson({ type, action }));
  }

  private tellAnchor(content: object) {
    return this.deliver({ node: customNode(content), receiver: this.anchorId });
  }

  /** Sends a message and waits for the event with its result, which may arrive before the SDK returns the `msgID`. */
  private deliver(args: { node: MessageNode; receiver?: string; groupID?: string }) {
    return new Promise<MessageEntity | null>(resolve => {
      const outcomes = new Map<string | null, MessageEntity | null>();
      let ownId: string | undefined;
      const end = (message: MessageEntity | null) => {
        clearTimeout(timer);
        ImClient.instance.removeMessageListener(listener);
        resolve(message);
      };
      const look = () => ownId !== undefined && outcomes.has(ownId) && end(outcomes.get(ownId) ?? null);
      const note = (msgID: string | null, message: MessageEntity | null) => {
        outcomes.set(msgID, message);
        look();
      };
      const listener: ImMessageListener = {
        onMessageSendSucc: message => note(message.msgID, message),
        onMessageSendFail: ({ msgId }) => note(msgId, null),
      };
      const timer = setTimeout(() => end(null), SEND_TIMEOUT);
      ImClient.instance.addMessageListener(listener);
      AppImClient.instance.messageManager.sendMessage(args).then(
        msgID => {
          ownId = msgID;
          look();
        },
        error => {
          const conversationID = ConversationUtil.getConversationIdByGroupId(this.groupID);
          ImErrorUtil.handleImException(error, { conversationID });
          end(null);
        },
      );
    });
  }
}

function nothing(error: unknown): never[] {
  LogUtil.v(error);
  return [];
}
