import { bool, type Field, int, list, one, record, text, type Type } from '@/vesk_base/entity/record';

import { GroupChangedInfoEntity, GroupMemberEntity } from './group_entity';

/** The types of message content, with the SDK's numbers. */
export enum MessageElemTypeEnum {
  None,
  Text,
  Custom,
  Image,
  Sound,
  Video,
  File,
  Location,
  Face,
  GroupTips,
}

const nodeType = int as Field<MessageElemTypeEnum>;

export class TextMessageNode extends record({
  nodeType,
  content: text,
  atUserList: list(text),
  atAll: bool,
}) {
  static of(content: string) {
    return TextMessageNode.fromJson({ nodeType: MessageElemTypeEnum.Text, content, atAll: false });
  }
}

/** Content in the platform's own format, such as a card in a chat. */
export class CustomMessageNode extends record({
  nodeType,
  /** JSON. */
  data: text,
  desc: text,
  ext: text,
}) {
  static of(data: string) {
    return CustomMessageNode.fromJson({ nodeType: MessageElemTypeEnum.Custom, data });
  }
}

export enum ImageSizeEnum {
  Original,
  Thumb,
  Large,
}

class ImageEntity extends record({
  type: int as Field<ImageSizeEnum>,
  url: text,
  width: int,
  height: int,
}) {}

export class ImageMessageNode extends record({
  nodeType,
  path: text,
  /** One picture in several sizes. */
  imageList: list(() => ImageEntity),
}) {
  get original(): ImageEntity | null {
    return this.imageList?.find(it => it.type === ImageSizeEnum.Original) ?? null;
  }
}

export class SoundMessageNode extends record({
  nodeType,
  /** The recording on the sender's device. */
  path: text,
  /** Seconds. */
  duration: int,
}) {
  static of(path: string, duration: number) {
    return SoundMessageNode.fromJson({ nodeType: MessageElemTypeEnum.Sound, path, duration });
  }
}

export class VideoMessageNode extends record({
  nodeType,
  videoPath: text,
  /** Seconds. */
  duration: int,
  snapshotPath: text,
  snapshotWidth: int,
  snapshotHeight: int,
}) {}

export enum GroupTipsTypeEnum {
  Join = 1,
  Invite,
  Quit,
  Kicked,
  SetAdmin,
  CancelAdmin,
  GroupInfoChange,
  MemberInfoChange,
}

/** A notice in a group's chat, such as that a member has joined. */
export class GroupTipsMessageNode extends record({
  nodeType,
  type: int as Field<GroupTipsTypeEnum>,
  opMember: one(() => GroupMemberEntity),
  memberList: list(() => GroupMemberEntity),
  groupChangeInfoList: list(() => GroupChangedInfoEntity),
}) {}

const nodes = {
  [MessageElemTypeEnum.Text]: TextMessageNode,
  [MessageElemTypeEnum.Custom]: CustomMessageNode,
  [MessageElemTypeEnum.Image]: ImageMessageNode,
  [MessageElemTypeEnum.Sound]: SoundMessageNode,
  [MessageElemTypeEnum.Video]: VideoMessageNode,
  [MessageElemTypeEnum.GroupTips]: GroupTipsMessageNode,
};

export type MessageNode = InstanceType<(typeof nodes)[keyof typeof nodes]>;

/** Content of any supported type. Types that the app does not show are read as null. */
export const messageNode: Field<MessageNode | null> = {
  read(value) {
    const { nodeType } = value as { nodeType?: keyof typeof nodes };
    const type = nodeType !== undefined && Object.hasOwn(nodes, nodeType) ? nodes[nodeType] : null;
    return type && (type as Type<MessageNode>).fromJson(value);
  },
  write: value => value?.toJson() ?? null,
};
