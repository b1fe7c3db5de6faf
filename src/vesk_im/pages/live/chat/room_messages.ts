import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { ImageMessageNode, TextMessageNode } from '@/easy_im/entity/message_node';
import type { Type } from '@/vesk_base/entity/record';
import { VeskApplication } from '@/vesk_base/vesk_application';

import {
  ApplicationAction,
  CallAction,
  LiveChatIMCustomDataBean,
  LiveLookProductBean,
  LiveMessageType,
} from '../../../entity/live/live_message_entities';
import { IMLianMaiEvent, IMLianMaiType, ImLiveFloatMsgEvent } from '../../../event/live_event';
import { attempt, CustomMessageUtil } from '../../../utils/custom_message_util';
import { PLATFORM } from '../../../utils/person_ids';
import type { PubLiveMsgActionVm } from './pub_live_msg_action_vm';

type Command = (chat: PubLiveMsgActionVm, data: LiveChatIMCustomDataBean) => void;

const showCoStreamers: Command = (chat, { list }) => {
  if (!list) return;
  chat.pubLiveVm.setMettingUserList(
    list.map(({ userId, name, avatar, videoState, audioState }) => ({
      userId,
      name,
      avatar,
      isOpenVideo: videoState ?? false,
      isOpenAudio: audioState ?? true,
      isSpeaking: false,
    })),
  );
  chat.announce('connected', list);
};

/** Commands to the room. Any viewer could send them, so only those from the anchor and the platform are obeyed. */
const COMMANDS = new Map<string | null, Command>([
  [LiveMessageType.deletion, (chat, { messageIds }) => chat.deleteMessages(messageIds ?? [])],
  [LiveMessageType.applicants, (chat, { users }) => chat.announce('applied', users ?? [])],
  [LiveMessageType.queue, (chat, { userIds }) => chat.pubLiveVm.setWaitingQueueUserIds(userIds)],
  [LiveMessageType.coStreamers, showCoStreamers],
  [LiveMessageType.connect, () => {}],
  [LiveMessageType.evaluation, () => {}],
]);

/** Turns a message of the room's group into a chat row, a banner or a change of the room. */
export function handleGroupMessage(chat: PubLiveMsgActionVm, message: MessageEntity) {
  const { node, sender, msgID } = message;
  if (node instanceof TextMessageNode || node instanceof ImageMessageNode)
    return chat.handleAddNewMsg(message);
  const data = read(LiveChatIMCustomDataBean, message);
  if (!data) return;

  const command = COMMANDS.get(data.type);
  if (command) {
    if (sender === chat.pubLiveVm.hostTencentId || sender === PLATFORM) command(chat, data);
  } else if (data.type === LiveMessageType.purchase) {
    const params = read(LiveLookProductBean, message)?.params;
    if (params)
      VeskApplication.eventBus.fire(
        new ImLiveFloatMsgEvent(msgID, params.customerNickName, params.operationName),
      );
  } else chat.handleAddNewMsg(message);
}

/** Handles a private message of the anchor to this viewer. */
export function handleCustomeC2CMessage(chat: PubLiveMsgActionVm, message: MessageEntity) {
  const data = read(LiveChatIMCustomDataBean, message);
  const room = chat.pubLiveVm;
  if (data?.type === LiveMessageType.coStreamers) showCoStreamers(chat, data);
  if (data?.type === LiveMessageType.application && data.action === ApplicationAction.withdraw)
    room.removeDataFromWaitingQueueUserIds();
  if (data?.type !== LiveMessageType.call) return;

  switch (data.action) {
    case CallAction.invite:
      if (!room.isForbidden)
        VeskApplication.eventBus.fire(new IMLianMaiEvent(IMLianMaiType.TYPE_APPLICATION));
      break;
    case CallAction.withdraw:
      room.removeDataFromWaitingQueueUserIds();
      VeskApplication.eventBus.fire(new IMLianMaiEvent(IMLianMaiType.TYPE_CANCEL));
      break;
    case CallAction.hangUp:
      room.removeDataFromWaitingQueueUserIds();
      chat.setKeyboardState(false);
      VeskApplication.eventBus.fire(new IMLianMaiEvent(IMLianMaiType.TYPE_HANGUP));
  }
}

/** Parses a custom message as `type`. Returns null if its fields do not fit. */
function read<T>(type: Type<T>, message: MessageEntity): T | null {
  const content = CustomMessageUtil.read(message);
  return content && attempt(() => type.fromJson(content));
}
