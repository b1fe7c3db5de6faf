import { MessageEntity } from '@/easy_im/entity/message_entity';
import { ImageMessageNode, type MessageNode, TextMessageNode } from '@/easy_im/entity/message_node';

import { MessageTemplate } from '../../../entity/chat/cus_msg_template_base_entity';
import type { KnownType } from '../../../entity/chat/message_types';
import { CusMsgTemplateProductEntity } from '../../../entity/chat/template_card_entities';
import {
  msgTypeImg,
  msgTypeText,
  type PublicLiveChatHistoryEntity,
} from '../../../entity/live/public_live_entities';
import { attempt, CustomMessageUtil } from '../../../utils/custom_message_util';
import { makeEcho } from '../../chat/model/local_echo';
import { customNode } from '../room/live_im';

const PICTURE = 'img_message' satisfies KnownType;

/** A notice of the room about a user. */
export interface LiveNotice {
  kind: 'entered' | 'applied' | 'connected';
  userId: string | null;
  name: string | null;
}

/** One row of a room's chat. Its contents are worked out once, when it is created. */
export type PublicLiveEntity = NoticeRow | MessageRow;

interface NoticeRow {
  readonly key: string;
  readonly notice: LiveNotice;
  readonly message?: undefined;
}

export interface MessageRow {
  readonly key: string;
  readonly notice?: undefined;
  readonly message: MessageEntity;
  readonly imgUrl: string | null;
  /** The local path of the user's own picture while it is being sent. */
  readonly imgPath?: string | null;
  readonly product: CusMsgTemplateProductEntity | null;
}

let rows = 0;

export const noticeRow = (notice: LiveNotice): NoticeRow => ({ key: `row ${++rows}`, notice });

export const messageRow = (message: MessageEntity, key = `row ${++rows}`): MessageRow => ({
  key,
  message,
  imgUrl: getImgUrl(message),
  product: getProductInfo(message),
});

/** The user's message as an optimistic row, before it has been sent. */
export function echoRow(uuid: string, node: MessageNode, groupID: string): MessageRow {
  const message = makeEcho(node, { groupID }, {}).messageEntity;
  return { ...messageRow(message, uuid), imgPath: pictureField(message, 'localUrl') };
}

/** Converts the room's history into rows. Leaves out messages other than texts and pictures. */
export function historyRows(history: PublicLiveChatHistoryEntity[]): MessageRow[] {
  return history
    .filter(it => it.type === msgTypeText || it.type === msgTypeImg)
    .map(({ type, content, seq, fromAnchorId, fromUserName, fromUserAvatar }) => {
      const node =
        type === msgTypeText
          ? TextMessageNode.of(content ?? '')
          : customNode({ type: PICTURE, fileUrl: content });
      const message = MessageEntity.fromJson({
        seq,
        elemType: node.nodeType,
        sender: fromAnchorId,
        nickName: fromUserName,
        faceUrl: fromUserAvatar,
      });
      message.node = node;
      return messageRow(message);
    })
    .reverse();
}

export const getMsgContent = ({ node }: MessageEntity) =>
  (node instanceof TextMessageNode && node.content) || '';

export function getPublicLiveMessageEntityUserName({ nickName, sender }: MessageEntity) {
  const name = nickName || sender;
  return name ? `${name}：` : '';
}

function pictureField(message: MessageEntity, name: 'fileUrl' | 'localUrl') {
  const content = CustomMessageUtil.read(message);
  const value = content?.type === PICTURE && content[name];
  return typeof value === 'string' && value ? value : null;
}

export function getImgUrl(message: MessageEntity) {
  const url =
    message.node instanceof ImageMessageNode ? message.node.original?.url : pictureField(message, 'fileUrl');
  // Only web addresses: another user's message must not show a file of this phone.
  return url && /^https?:\/\//.test(url) ? url : null;
}

function getProductInfo(message: MessageEntity) {
  const content = CustomMessageUtil.read(message);
  const card = content && CustomMessageUtil.getCard(content);
  if (card?.template !== MessageTemplate.product) return null;
  return attempt(() => CusMsgTemplateProductEntity.fromJson(card.body));
}
