import type { Professional } from '../people';

/** The types of lives. Each has a tab in the app. */
export const LIVE_TYPES = { design: 0, construction: 2, material: 3 };

export interface Show {
  /** The id of the room. `itemId` and `liveId` below are different ids for the same live. */
  roomId: number;
  type: number;
  title: string;
  /** The name of the live's picture and video files. */
  picture: string;
  host: { id: number; name: string; nickname: string; picture: string; job: string };
  /** True while the live is on the air, false for a recording. */
  living: boolean;
  /** The number of viewers, or of views of a recording. */
  viewers: number;
  likes: number;
}

const HOSTS = {
  designer: ['林知夏', '知夏聊设计', '首席设计师'],
  architect: ['周亦安', '老周改户型', '空间规划师'],
  stylist: ['苏念', '苏念的软装课', '软装设计师'],
  colourist: ['沈若溪', '若溪调色盘', '色彩顾问'],
  adviser: ['许佳音', '佳音选材', '选材顾问'],
  joiner: ['陈木白', '木白的工坊', '定制工艺师'],
  foreman: ['赵大川', '大川工长', '金牌工长'],
  engineer: ['顾明远', '明远讲水电', '水电工程师'],
} as const;

const host = (picture: keyof typeof HOSTS) => {
  const [name, nickname, job] = HOSTS[picture];
  return { id: 3101 + Object.keys(HOSTS).indexOf(picture), name, nickname, picture, job };
};

/** The profiles of the anchors. */
export const liveHosts = Object.keys(HOSTS).map((key): Professional => {
  const { id, nickname, picture, job } = host(key as keyof typeof HOSTS);
  return {
    id,
    name: nickname,
    avatar: `{storage}live/host_${picture}.webp`,
    sex: null,
    bgImage: null,
    intro: `${job}，每周在直播间回答装修问题。`,
    roles: [{ type: 1, typeName: job }],
    tags: [],
    constructItems: [],
    certification: '平台认证',
  };
});

const { design, construction, material } = LIVE_TYPES;

const SHOWS: [type: number, title: string, picture: string, host: keyof typeof HOSTS, viewers: number][] = [
  [design, '奶油风客厅配色课', 'design_talk', 'designer', 12680],
  [construction, '跟着工长逛工地', 'site_tour', 'foreman', 3264],
  [material, '厨房瓷砖这样选', 'tile_choice', 'adviser', 5817],
  // All lives from here on are recordings.
  [design, '法式老房改造记', 'french_home', 'architect', 28640],
  [design, '次卧也有高级感', 'soft_bedroom', 'stylist', 9321],
  [material, '实木餐桌保养课', 'tea_corner', 'joiner', 6408],
  [design, '两个人的书房', 'desk_for_two', 'colourist', 7754],
  [construction, '防水到底刷几遍', 'dry_bathroom', 'engineer', 31207],
  [design, '三平米衣帽间', 'wardrobe_plan', 'designer', 15830],
  [material, '儿童房板材怎么选', 'room_to_grow', 'adviser', 11046],
  [design, '石材电视墙值不值', 'stone_wall', 'architect', 8290],
  [design, '圆桌还是长桌', 'round_table', 'colourist', 5163],
  [construction, '水电走线避坑指南', 'water_and_power', 'engineer', 20475],
  [material, '六种柜门材质对比', 'kitchen_fronts', 'joiner', 13902],
  [design, '三种颜色装出安静的家', 'quiet_colours', 'colourist', 6671],
  [material, '木地板配地暖行不行', 'wooden_floor', 'joiner', 9985],
  [design, '餐厅灯光怎么布', 'good_light', 'stylist', 4826],
  [material, '大板砖上墙前须知', 'tiles_at_home', 'adviser', 7348],
  [design, '第一套房的软装预算', 'first_home', 'stylist', 18213],
  [design, '和猫一起住的书房', 'books_and_cats', 'designer', 10394],
  [construction, '竣工验收看细节', 'last_look', 'foreman', 16758],
  [design, '陪孩子长大的房间', 'childs_view', 'stylist', 5542],
  [construction, '哪些墙能拆哪些不能', 'walls_down', 'architect', 24106],
  [material, '柜子五金别省这笔钱', 'doors_and_drawers', 'joiner', 12077],
  [construction, '地暖铺设现场实录', 'heat_below', 'engineer', 8863],
  [material, '卧室窗帘怎么挑', 'bed_and_window', 'adviser', 4319],
  [design, '开放式厨房怎么排', 'open_kitchen', 'architect', 14625],
];

const ON_THE_AIR = 3;
/** The videos that can be streamed. A room that goes on the air without a video of its own uses one of these. */
const FILMS = ['design_talk', 'site_tour', 'tile_choice'];

export const videoOf = ({ picture, roomId }: Show) =>
  FILMS.includes(picture) ? picture : FILMS[roomId % FILMS.length]!;

/** The video file of each host, which all recordings of that host share. */
const RECORDINGS: Record<string, string> = {
  designer: 'design_talk',
  architect: 'french_home',
  stylist: 'soft_bedroom',
  colourist: 'desk_for_two',
  adviser: 'tile_choice',
  joiner: 'tea_corner',
  foreman: 'site_tour',
  engineer: 'dry_bathroom',
};

/** One recording is a landscape video; the others are upright. */
export const recordingOf = ({ picture, host }: Show) =>
  picture === 'water_and_power'
    ? '{storage}sites/pipes.mp4'
    : `{storage}live/${RECORDINGS[host.picture]}.mp4`;

/** A live has two more ids besides its `roomId`: `itemId` for its item in lists, and `liveId`. */
export const itemId = ({ roomId }: Show) => roomId - 81000;
export const liveId = ({ roomId }: Show) => roomId - 22000;

export const liveSeed = (): Show[] =>
  SHOWS.map(([type, title, picture, who, viewers], index) => ({
    roomId: 88001 + index,
    type,
    title,
    picture,
    host: host(who),
    living: index < ON_THE_AIR,
    viewers,
    likes: Math.round(viewers * 0.37),
  }));
