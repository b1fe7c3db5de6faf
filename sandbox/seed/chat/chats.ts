import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { notice } from '../../books/notices';
import { now } from '../../clock';
import type { Chats, Entry, Group, Message, Node, Past, Person } from '../../im/types';
import { liveChats } from '../live/live_chats';
import { designers } from '../people';
import { workers } from '../workers';
import { sampleChat } from './chat_samples';
import { BUYERS } from './grab_orders';
import { noticeChats, secondsSince } from './notices';

const ANNA = 'brask_1001';
const BEN = 'brask_1002';
const STAFF = 'brask_2001';
const DESIGNER = 'brask_3001';
const MANAGER = 'brask_3002';
const SYSTEM = 'administrator';
/** Customers without an account: the first two wait for an agent, the others for a reply. */
const FANG = 'brask_1101';
const HE = 'brask_1102';
const GU = 'brask_1103';
const SONG = 'brask_1104';

const LONG_CHAT = `${ANNA}|${MANAGER}`;
const LONG_CHAT_LENGTH = 10_000;

const people: Person[] = [
  // Users can write to everybody who has a home page or an order.
  ...[...designers, ...workers, ...BUYERS].map(it => ({
    userID: `brask_${it.id}`,
    nickName: it.name,
    faceUrl: it.avatar,
  })),
  { userID: FANG, nickName: '方磊', faceUrl: '{storage}avatars/fang.webp' },
  { userID: HE, nickName: '何嘉', faceUrl: '{storage}avatars/he.webp' },
  { userID: GU, nickName: '顾一鸣', faceUrl: '{storage}avatars/gu.webp' },
  { userID: SONG, nickName: '宋雨', faceUrl: '{storage}avatars/song.webp' },
  { userID: SYSTEM, nickName: '系统消息' },
  { userID: 'commentAndReply', nickName: '评论与回复' },
  { userID: 'collectionAndLike', nickName: '获赞与收藏' },
  { userID: 'serveGrabOrder', nickName: '抢单通知' },
  { userID: 'intentionUser', nickName: '意向用户通知' },
];

export const queueSeed = () => [FANG, HE];

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** A message: `ago` is its age in seconds when the seed data are created. */
type Line = [sender: string, ago: number, said: string | Node];

const custom = (data: object): Node => ({ nodeType: NodeType.Custom, data: JSON.stringify(data) });

/** `chat` is a group's id or two users' ids. `unread` counts the last messages, which only their sender has read. */
const conversations: [chat: string, unread: number, lines: Line[]][] = [
  [
    `${ANNA}|${DESIGNER}`,
    1,
    [
      [DESIGNER, 3 * DAY, '安娜您好，我是您的设计师林屿，看到您预约了量房，周六上午方便吗？'],
      [ANNA, 3 * DAY - 9 * MINUTE, '方便的，十点以后都可以。'],
      [DESIGNER, 3 * DAY - 12 * MINUTE, '好的，那就周六十点半，我带上测量仪过去。'],
      [DESIGNER, DAY + 2 * HOUR, '量房数据整理好了，客厅开间4.2米，报价单也一起发您。'],
      [
        DESIGNER,
        DAY + 2 * HOUR - MINUTE,
        custom({
          type: 'file_message',
          fileUrl: '{storage}documents/quotation.pdf',
          fileName: '全屋设计报价单.pdf',
          fileSize: 99_214,
        }),
      ],
      [ANNA, DAY + HOUR, '收到！餐边柜能不能再宽一点？'],
      [DESIGNER, 40 * MINUTE, '可以，加宽到1.6米，冰箱往里挪20公分就行，晚上发您新图。'],
    ],
  ],
  [
    `${ANNA}|${BEN}`,
    0,
    [
      [BEN, 5 * HOUR, '你家选的哪款地板？我也快装修了。'],
      [ANNA, 5 * HOUR - 4 * MINUTE, '三层实木的，脚感不错，周末可以过来看看。'],
      [BEN, 5 * HOUR - 6 * MINUTE, '太好了，周日下午见。'],
    ],
  ],
  [
    LONG_CHAT,
    0,
    [
      [ANNA, DAY + 5 * HOUR, '周经理，闭水试验那天我需要到场吗？'],
      [MANAGER, DAY + 5 * HOUR - 3 * MINUTE, '不用特意过来，我拍视频给您，楼下也会去看一遍。'],
    ],
  ],
  [
    'trv_1001_2_13',
    0,
    [
      [STAFF, 6 * DAY, '您好，我是客服小唐，很高兴为您服务。'],
      [ANNA, 6 * DAY - 2 * MINUTE, '请问买的灯具什么时候发货？'],
      [STAFF, 6 * DAY - 3 * MINUTE, '您的订单已经出库，预计后天送达。'],
    ],
  ],
  [
    'trv_5001_1_6',
    2,
    [
      [MANAGER, 8 * DAY, '各位好，幸福里项目群已建立，我是项目经理周航，施工进度每天在群里同步。'],
      [DESIGNER, 8 * DAY - 5 * MINUTE, '施工图已经交给周经理，有调整随时找我。'],
      [ANNA, 8 * DAY - 20 * MINUTE, '辛苦大家！'],
      [MANAGER, 5 * HOUR, '今天完成了厨房和卫生间的防水涂刷，明天开始做闭水试验。'],
      [
        MANAGER,
        5 * HOUR - MINUTE,
        notice('group_serve_record_change_stage', { stageName: '防水工程', serveName: '全屋装修' }),
      ],
    ],
  ],
  [
    `${ANNA}|${SYSTEM}`,
    1,
    [
      [SYSTEM, 9 * DAY, notice('sys_invite_into_chat_group', { groupName: '幸福里 3-1801' })],
      [SYSTEM, HOUR, notice('sys_order_create', { orderId: 5001, orderCode: 'TR20260005001' })],
    ],
  ],
  [
    `${BEN}|${DESIGNER}`,
    0,
    [
      [BEN, 2 * DAY, '您好，想咨询一下旧房改造。'],
      [DESIGNER, 2 * DAY - 3 * MINUTE, '您好，可以先发一下户型图和现状照片，我帮您评估。'],
    ],
  ],
  [
    'trv_5002_1_6',
    0,
    [
      [BEN, 20 * DAY, '图纸都收到了，谢谢林老师！'],
      [DESIGNER, 20 * DAY - 6 * MINUTE, '不客气，开工后有问题随时找我。'],
    ],
  ],
  [
    'trv_1103_2_13',
    2,
    [
      [STAFF, 3 * HOUR, '您好，我是客服小唐，很高兴为您服务。'],
      [GU, 2 * HOUR + 10 * MINUTE, '我订的橱柜能提前到周五安装吗？'],
      [GU, 2 * HOUR, '周末家里没人。'],
    ],
  ],
  [
    'trv_1104_2_13',
    1,
    [
      [STAFF, HOUR, '您好，我是客服小唐，很高兴为您服务。'],
      [SONG, 35 * MINUTE, '发票可以开公司抬头吗？'],
    ],
  ],
  [`${STAFF}|${DESIGNER}`, 0, [[DESIGNER, DAY, '小唐，幸福里的灯具到货后麻烦告诉我一声。']]],
  ['trv_1002_2_13', 0, [[STAFF, 4 * DAY, '您好，我是客服小唐，很高兴为您服务。']]],
  [
    `${BEN}|${SYSTEM}`,
    1,
    [[SYSTEM, 40 * DAY, notice('sys_order_create', { orderId: 5003, orderCode: 'TR20260005003' })]],
  ],
  sampleChat(),
];

/** The group id of a customer's chat with the customer service. The app recognises these chats by this format. */
export const serviceGroupId = (customer: string) => `trv_${customer.replace('brask_', '')}_2_13`;

export const serviceGroup = (customer: string, joinTime: number, agent = STAFF): Group => ({
  groupID: serviceGroupId(customer),
  groupType: 'Public',
  groupName: '在线客服',
  introduction: '在线客服',
  faceUrl: '{storage}avatars/staff.webp',
  owner: agent,
  members: [customer, agent].map(userID => ({ userID, joinTime })),
});

export function chatSeed(): Chats {
  const start = Math.floor(now() / 1000);
  const groups: Group[] = [
    serviceGroup(ANNA, start - 6 * DAY),
    serviceGroup(BEN, start - 4 * DAY),
    serviceGroup(GU, start - 3 * HOUR),
    serviceGroup(SONG, start - HOUR),
    {
      groupID: 'trv_5002_1_6',
      groupType: 'Public',
      groupName: '旧房改造设计',
      introduction: '本杰明 旧房改造设计',
      faceUrl: '{storage}avatars/designer.webp',
      owner: DESIGNER,
      members: [BEN, DESIGNER].map(userID => ({ userID, joinTime: start - 40 * DAY })),
    },
    {
      groupID: 'trv_5001_1_6',
      groupType: 'Public',
      groupName: '幸福里 3-1801',
      introduction: '安娜 全屋装修',
      notification: '施工时间：工作日 8:00—18:00',
      faceUrl: '{storage}avatars/manager.webp',
      owner: MANAGER,
      members: [ANNA, DESIGNER, MANAGER, STAFF].map(userID => ({ userID, joinTime: start - 8 * DAY })),
    },
  ];
  const messages: Record<string, Message[]> = {};
  const entries: Record<string, Record<string, Entry>> = {};
  const pasts: Record<string, Past> = {};
  const talks = conversations.map(([chat, unread, lines]): (typeof conversations)[number] => [
    chat,
    unread,
    // Moves older messages to the daytime. Recent ones keep their age, which shows how long customers have waited.
    lines.map(([sender, ago, said]) => [
      sender,
      ago > 3 * HOUR ? secondsSince(now() - ago * 1000) : ago,
      said,
    ]),
  ]);
  for (const [chat, unread, lines] of [...talks, ...noticeChats()]) {
    const key = chat.split('|').sort().join('|');
    const before = key === LONG_CHAT ? LONG_CHAT_LENGTH - lines.length : 0;
    if (before) pasts[key] = { people: [MANAGER, ANNA], count: before, end: start - 2 * DAY };
    messages[key] = lines.map(([sender, ago, said], index) => ({
      msgID: `${key}-${before + index + 1}`,
      sender,
      timestamp: start - ago,
      seq: before + index + 1,
      node: typeof said === 'string' ? { nodeType: NodeType.Text, content: said } : said,
    }));
    const group = groups.find(it => it.groupID === key);
    const members = group ? group.members.map(it => it.userID) : key.split('|');
    for (const userID of members) {
      const id = group ? `group_${key}` : `c2c_${members.find(it => it !== userID)!}`;
      (entries[userID] ??= {})[id] = { readSeq: before + lines.length - unread, clearedSeq: 0 };
    }
  }
  const live = liveChats();
  return {
    people: Object.fromEntries([...people, ...live.people].map(it => [it.userID, { ...it }])),
    groups: Object.fromEntries([...groups, ...live.groups].map(it => [it.groupID, it])),
    pasts,
    messages: { ...messages, ...live.messages },
    entries,
  };
}
