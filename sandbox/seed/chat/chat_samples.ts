import { ImageSizeEnum, MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { notice } from '../../books/notices';
import { atDaytime, DAY, timeText } from '../../china_time';
import { now } from '../../clock';
import type { Node } from '../../im/types';

const ANNA = 'brask_1001';
const ADVISER = 'brask_3003';

/** The adviser's private video room. It is always open for Anna, but only a card in their chat leads to it. */
export const SAMPLE_ROOM = { roomId: 70_000, host: ADVISER, guest: ANNA };

const custom = (content: object): Node => ({ nodeType: NodeType.Custom, data: JSON.stringify(content) });
const face = (name: string) => `{storage}avatars/${name}.webp`;
const goods = (picture: string, spuName: string, skuName: string) => ({
  imag: `{storage}${picture}.webp`,
  spuName,
  skuName,
});

export const PICTURE = custom({
  type: 'img_message',
  fileUrl: '{storage}cases/living_room_nordic_wide.webp',
  width: 1440,
  height: 1080,
});

export const VOICE: Node = { nodeType: NodeType.Sound, duration: 4, url: '{storage}voices/hum.wav' };

export const TEAM_CARD = notice('single_service_team', {
  groupName: '幸福里 3-1801',
  imGroupId: 'trv_5001_1_6',
  avatars: ['designer', 'manager', 'staff', 'anna'].map(face),
  userId: 3001,
  name: '林屿',
});

const FILM = { duration: 25, url: '{storage}videos/site_visit.mp4', cover: '{storage}videos/site_visit.jpg' };

/** A message of each type, in a plausible order. */
const SAMPLES: [sender: string, said: string | Node][] = [
  [ADVISER, '安娜您好，我是许小满，您家的资料和进度我都放在这里。'],
  [
    ANNA,
    notice('single_intention_card', {
      url: '{platform}static/intention-sheet/index.html?key=annas-bathroom',
    }),
  ],
  [ADVISER, notice('single_questionnaire_message', { title: '装修需求问卷', questionnaireId: 6201 })],
  [
    ANNA,
    notice('single_questionnaire_result_message', {
      title: '风格偏好问卷',
      questionnaireId: 6202,
      answerId: 7202,
    }),
  ],
  [ADVISER, PICTURE],
  [
    ANNA,
    custom({ type: 'img_message', fileUrl: '{storage}cases/kitchen_cream.webp', width: 1080, height: 1440 }),
  ],
  [
    ADVISER,
    custom({
      type: 'video_message',
      fileUrl: FILM.url,
      thumbnailUrl: FILM.cover,
      videoDuration: FILM.duration,
      width: 640,
      height: 360,
    }),
  ],
  [
    ADVISER,
    {
      nodeType: NodeType.Image,
      imageList: [
        { type: ImageSizeEnum.Original, url: '{storage}sites/tiles.webp', width: 960, height: 540 },
      ],
    },
  ],
  [
    ADVISER,
    {
      nodeType: NodeType.Video,
      duration: FILM.duration,
      url: FILM.url,
      snapshotUrl: FILM.cover,
      snapshotWidth: 640,
      snapshotHeight: 360,
    },
  ],
  [ADVISER, VOICE],
  [ANNA, custom({ type: 'sound_message', soundUrl: VOICE.url, soundSceond: 4 })],
  [
    ADVISER,
    custom({
      type: 'file_message',
      fileUrl: '{storage}documents/quotation.pdf',
      fileName: '主材清单.pdf',
      fileSize: 99214,
    }),
  ],
  [ADVISER, notice('single_room_call_action', { callType: 1, action: 4, duration: '03:26', roomId: 1 })],
  [ANNA, notice('single_room_call_action', { callType: 2, action: 1, duration: '', roomId: 2 })],
  [
    ADVISER,
    notice('single_live_invitation', {
      roomId: SAMPLE_ROOM.roomId,
      hostId: ADVISER,
      hostName: '许小满',
      jobName: '家装顾问',
    }),
  ],
  [
    ADVISER,
    notice('single_quotation_card', { quotationId: 8801, title: '泥瓦工程报价单', avatar: face('worker_1') }),
  ],
  [
    ANNA,
    notice('single_share_order_card', {
      orderId: 5004,
      title: '订单信息',
      goodsNum: 3,
      goodsAmount: 1462.15,
      orderStatus: 0,
      orderStatusName: '待付款',
      goodsInfoList: [
        goods('products/floor_lamp', '黄铜钓鱼落地灯', '暖光款'),
        goods('products/vase', '粗陶手工花瓶', '两件套'),
        goods('products/plant', '琴叶榕', '带陶盆'),
      ],
    }),
  ],
  [
    ANNA,
    notice('single_share_order_card', {
      orderId: 5002,
      title: '订单信息',
      goodsNum: 1,
      goodsAmount: 11_392,
      depositAmount: 1780,
      orderStatus: 1,
      orderStatusName: '进行中',
      goodsInfoList: [goods('cases/living_room_cream', '全屋设计', '资深设计师')],
    }),
  ],
  [ADVISER, TEAM_CARD],
  [ADVISER, notice('single_serve_record_start_serve', { serveName: '软装搭配设计' })],
  [
    ADVISER,
    notice('single_serve_record_apply_stage', {
      serveId: 5006,
      serveName: '软装搭配设计',
      stageName: '选品',
      sourceStage: 2,
      targetStage: 3,
      stageCode: 'stage_2',
    }),
  ],
  [ADVISER, notice('single_serve_record_to_be_confirmed_serve', { serveId: 5005, serveName: '工人服务' })],
  [ADVISER, notice('single_serve_record_to_be_confirmed_serve_h5', { serveId: 5005, serveName: '工人服务' })],
  [
    ANNA,
    notice('single_serve_evaluate', {
      serveId: 5007,
      avatar: face('designer'),
      role: '设计师',
      nickName: '林屿',
      rank: 4,
      time: timeText(atDaytime(now() - 10 * DAY)),
    }),
  ],
  [ADVISER, '有问题随时找我。'],
];

/** Anna's chat with 许小满, which is ten days old and has all types of messages. */
export const sampleChat = (): [string, number, [string, number, string | Node][]] => [
  `${ANNA}|${ADVISER}`,
  0,
  SAMPLES.map(([sender, said], index) => [sender, 10 * 86_400 - index * 40, said]),
];
