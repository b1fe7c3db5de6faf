import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { now } from '../../clock';
import type { Group, Message, Person } from '../../im/types';
import { LIVE_TYPES, liveSeed, type Show } from './lives';

/** Simulated viewers of every live. They have no account. */
export const FANS = ['brask_1101', 'brask_1102', 'brask_1103', 'brask_1104'];

/** Questions of viewers with the anchor's answers, by the type of the live. */
const TALKS: Record<number, [question: string, answer: string][]> = {
  [LIVE_TYPES.design]: [
    ['我家89平，这样做合适吗？', '89平一样可以，关键是把颜色控制在三种以内'],
    ['这个颜色好耐看[开心]', '喜欢的话截个图，色卡在右下角的购物袋里'],
    ['预算十五万够不够？', '十五万够的，先把钱花在灯光和收纳上'],
    ['北向的房间也能这么做吗', '北向的房间选偏暖的白，别用冷灰'],
  ],
  [LIVE_TYPES.construction]: [
    ['主播讲得真细，记下来了', '记不住也没关系，每个节点都有验收单'],
    ['老房子的水管要全部换掉吗？', '十年以上的建议全换，后面省心'],
    ['正好下个月开工，来得太及时了', '开工前先拍照，把现场留个底'],
    ['闭水试验要做几天？', '至少四十八小时，楼下也要去看一眼'],
  ],
  [LIVE_TYPES.material]: [
    ['这款砖会不会很滑？', '防滑等级是R10，沾了水也不怕'],
    ['浅色的好打理吗？', '浅色不显水渍，美缝选同色就行'],
    ['89平大概要买多少？', '按面积加一成损耗，剩下的可以退'],
    ['这个颜色好耐看[开心]', '同款在右下角的购物袋里，有小样可以寄'],
  ],
};

/** Messages of viewers that fit any live room and need no answer. */
export const CHATTER = [
  '刚进来，先点个赞',
  '讲得真清楚，截图了',
  '来得太及时了，家里正要装修',
  '晚上发给家里人一起看',
  '每次来都能学到东西[开心]',
];

export const talksOf = ({ type }: Pick<Show, 'type'>) => TALKS[type]!;

export const NOTICE = { type: 1, content: '欢迎来到直播间，装修问题可以申请连麦' };

/** Layouts of a room's video, for `extensionOf`. All three are for upright videos, like those of the seed data. */
const SHARE_TYPES = ['21', '1333', '213'];

export const groupOfRoom = (roomId: number) => `group${roomId}`;
export const anchorOfRoom = (roomId: number) => `anchor-${roomId}`;

/** The room's state, in the format in which the anchor's app stores it in the chat group. */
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

function opening(show: Show): Message[] {
  const { roomId, title } = show;
  const [question, answer] = talksOf(show).at(-1)!;
  const lines = [
    [anchorOfRoom(roomId), `大家好，今天聊聊「${title}」`],
    [FANS[0], CHATTER[roomId % CHATTER.length]],
    [FANS[1], question],
    [anchorOfRoom(roomId), answer],
  ];
  return lines.map(([sender, content], index) => ({
    msgID: `${roomId}-0-${index}`,
    sender: sender!,
    timestamp: Math.floor(now() / 1000),
    seq: index + 1,
    node: { nodeType: NodeType.Text, content },
  }));
}

/** The anchors of all rooms, and the chat groups and messages of the rooms that are on the air. */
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
