import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { now } from '../../clock';
import type { Group, Message, Person } from '../../im/types';
import { liveSeed, type Show } from './lives';

/** Customers without an account, who watch every live. */
export const FANS = ['brask_1101', 'brask_1102', 'brask_1103', 'brask_1104'];

export const FAN_LINES = [
  '主播讲得真细，记下来了',
  '我家89平，这样做合适吗？',
  '这个颜色好耐看[开心]',
  '预算十五万够不够？',
  '刚进来，前面讲了什么？',
  '正好下个月开工，来得太及时了',
  '北向的房间也能这么做吗',
  '有回放吗？想发给家里人看',
];

export const ANCHOR_LINES = [
  '小户型一样可以，关键是把颜色控制在三种以内',
  '有具体问题的朋友可以申请连麦，我一对一帮你看',
  '今天用到的东西都在右下角的购物袋里',
];

export const NOTICE = { type: 1, content: '欢迎来到直播间，装修问题可以申请连麦' };

/** How the rooms put their pictures together; all three are upright, as the films are. */
const SHARE_TYPES = ['21', '1333', '213'];

export const groupOfRoom = (roomId: number) => `group${roomId}`;
export const anchorOfRoom = (roomId: number) => `anchor-${roomId}`;

/** The room's state as the anchor's side writes it. */
export function extensionOf({ roomId, viewers }: Show, { applications = true, shareType = '' } = {}) {
  const count = viewers < 10_000 ? viewers : `${(viewers / 10_000).toFixed(1)}w`;
  const type = shareType || SHARE_TYPES[roomId % SHARE_TYPES.length];
  return `[0,0,${count},${Number(applications)},0,0,0,0,0,0,${type}]`;
}

export const liveGroup = (show: Show): Group => ({
  groupID: groupOfRoom(show.roomId),
  groupType: 'AVChatRoom',
  groupName: show.title,
  owner: anchorOfRoom(show.roomId),
  customInfo: { extensionArr: extensionOf(show), liveUrl: '' },
  members: [anchorOfRoom(show.roomId), ...FANS].map(userID => ({
    userID,
    joinTime: Math.floor(now() / 1000),
  })),
});

function opening({ roomId, title }: Show): Message[] {
  const lines = [
    [anchorOfRoom(roomId), `大家好，今天聊聊「${title}」`],
    ...FANS.slice(0, 3).map((fan, index) => [fan, FAN_LINES[(roomId + index) % FAN_LINES.length]]),
  ];
  return lines.map(([sender, content], index) => ({
    msgID: `${roomId}-0-${index}`,
    sender: sender!,
    timestamp: Math.floor(now() / 1000),
    seq: index + 1,
    node: { nodeType: NodeType.Text, content },
  }));
}

/** Every room's anchor, and the groups of those that are on the air with what has been said there. */
export function liveChats() {
  const shows = liveSeed();
  const living = shows.filter(it => it.living);
  const people = shows.map(({ roomId, host }): Person => ({
    userID: anchorOfRoom(roomId),
    nickName: host.nickname,
    faceUrl: `{storage}live/host_${host.picture}.webp`,
  }));
  const messages = Object.fromEntries(living.map(it => [groupOfRoom(it.roomId), opening(it)]));
  return { people, groups: living.map(liveGroup), messages };
}
