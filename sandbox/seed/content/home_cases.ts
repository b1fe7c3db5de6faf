import { readdirSync } from 'node:fs';
import { join } from 'node:path';

import { ListVideo } from '@/vesk/entity/cases/design_video_entity';
import type { Json } from '@/vesk_base/entity/record';

import { designers } from '../people';

const COUNT = 206;
const AREAS = [89, 120, 75, 143, 98, 56, 110, 168, 82, 134, 45, 102];

export const STYLES: Record<string, string> = {
  cream: '奶油风',
  japandi: '原木风',
  modern: '现代简约',
  wabi: '侘寂风',
  luxury: '轻奢风',
  french: '法式复古',
  nordic: '北欧风',
  chinese: '新中式',
  sweet: '马卡龙',
};

interface Room {
  name: string;
  titles: string[];
  /** Replacements for a title that another case has already. */
  further: string[];
}

/** The titles of cases by room; `#` stands for the style and `@` for the size of the home. */
export const ROOMS: Record<string, Room> = {
  living_room: {
    name: '客厅',
    titles: [
      '@㎡#客厅，把午后的阳光都留在沙发上',
      '去掉电视墙之后，一家人终于开始聊天了',
      '#客厅｜一张地毯定下全屋的色调',
      '小户型也能放下2.4米的沙发',
    ],
    further: ['#客厅的沙发，试坐了十几张才定下来', '@㎡｜客厅只留三盏灯', '周末哪儿也不去，就窝在这张沙发上'],
  },
  tv_wall: {
    name: '电视墙',
    titles: [
      '悬浮电视柜的尺寸，照着这张图做就对了',
      '#电视墙，收纳藏进两侧书柜',
      '@㎡的家，电视墙这样做省下八千块',
      '电视墙别再贴瓷砖了',
    ],
    further: ['#电视墙，插座全藏在柜子后面', '@㎡｜电视墙的预算都花在柜门上'],
  },
  bedroom: {
    name: '卧室',
    titles: [
      '#主卧，下班只想早点回家睡觉',
      '@㎡｜没有主灯的卧室有多舒服',
      '床头这样配色，睡眠都变好了',
      '次卧改造前后，差别就在一面墙',
    ],
    further: ['#卧室，床头插座多留了两个', '@㎡｜床尾留够六十公分', '换了窗帘之后，终于能睡到自然醒'],
  },
  dining_room: {
    name: '餐厅',
    titles: [
      '一盏吊灯，让晚饭吃得慢一点',
      '#餐厅｜圆桌更适合三代人',
      '@㎡全屋案例：餐厅和客厅之间不做隔断',
      '餐边柜留多深才合适',
    ],
    further: ['#餐厅，餐桌离厨房只有三步', '@㎡｜餐厅的灯挂多高刚刚好'],
  },
  kitchen: {
    name: '厨房',
    titles: [
      '#厨房，岛台是全家最热闹的地方',
      '水槽和灶台之间留够90公分',
      '封闭厨房改开放，油烟真的没那么可怕',
      '@㎡的家有了人生第一个岛台',
    ],
    further: ['#厨房，台面高度按身高来定', '@㎡｜厨房抽屉这样分最顺手'],
  },
  bathroom: {
    name: '卫生间',
    titles: [
      '#卫生间，四平米也能放下浴缸',
      '墙排龙头到底值不值',
      '干湿分离这样做，地面永远是干的',
      '@㎡老房翻新：卫生间只换了砖和灯',
    ],
    further: ['#卫生间，台盆柜悬空好打扫', '@㎡｜卫生间的镜子装多高'],
  },
  study: {
    name: '书房',
    titles: [
      '在家办公的第三年，终于有了像样的书房',
      '#书房｜整面墙的书柜不压抑',
      '把书桌搬到窗边',
      '@㎡两居室，挤出一间书房',
    ],
    further: ['#书房，两面书架装下三百本书', '@㎡｜书房的椅子比书桌更值得花钱'],
  },
  childrens_room: {
    name: '儿童房',
    titles: ['小木屋床，孩子自己就肯去睡了', '#儿童房，可以用到十二岁', '给女儿的房间，只刷了半面墙'],
    further: ['#儿童房，留一块能打滚的地毯', '@㎡｜孩子的玩具有了自己的家', '儿童房的灯，亮一点再亮一点'],
  },
  dressing_room: {
    name: '衣帽间',
    titles: ['#衣帽间，换季不用再翻箱倒柜', '挂衣区高度照这个数留', '@㎡的家，把走廊变成衣帽间'],
    further: ['#衣帽间，中间放一张换鞋凳', '@㎡｜衣帽间的灯要照得见颜色'],
  },
};

const KINDS = [ListVideo.imgAndContent, ListVideo.imgAndContent, ListVideo.panorama, ListVideo.shortVideo];
const KIND_NAMES = ['短视频', '全景案例', '图文案例'];
/** A video for which the storage never answers. */
export const SILENT_FILM = 'videos/silent.mp4';
/** Two videos far down the feed that cannot be played, by case id. */
const BROKEN_FILMS: Record<number, string> = { 7201: 'videos/missing.mp4', 7205: SILENT_FILM };

/** A case as it is stored. Its author's name and avatar are added in replies. */
export interface Case extends Omit<Json<ListVideo>, 'authorNickname' | 'authorAvatar'> {
  id: number;
  braskId: number;
  imageUrl: string;
  likeCount: number;
  collectionCount: number;
  viewCount?: number;
  /** How often a video has been watched for some seconds. */
  playCount?: number;
}

/** Reads the room, the style and the format from a file name, such as "living_room_cream_wide". */
export function partsOf(picture: string) {
  const [, room = '', style = '', wide] = /^(.+?)_([a-z]+?)(_wide)?$/.exec(picture)!;
  return { room, style, wide: !!wide };
}

/** Uses every picture once before one is repeated. Cases with the same picture have the same author. */
export function homeCaseSeed(): Case[] {
  const pictures = readdirSync(join(__dirname, '../../media/cases'))
    .map(it => it.replace('.webp', ''))
    .sort();
  // The cases take every `step`-th picture. A prime that does not divide the number of pictures reaches all of them.
  const step = [23, 29, 31].find(it => pictures.length % it !== 0)!;
  const told = new Set<string>();
  return Array.from({ length: COUNT }, (_, index) => {
    const picture = pictures[(index * step + 46) % pictures.length]!;
    const { room, style, wide } = partsOf(picture);
    const { name, titles, further } = ROOMS[room]!;
    const round = Math.floor(index / pictures.length);
    const first = index % pictures.length;
    const area = String(AREAS[first % AREAS.length]);
    const wanted = (index + round) % titles.length;
    const others = [...further.slice(index % further.length), ...further, ...titles];
    const choice = [titles[wanted]!, ...others].map(it => it.replace('#', STYLES[style]!).replace('@', area));
    const title = choice.find(it => !told.has(it)) ?? choice[0]!;
    told.add(title);
    const id = 7001 + index;
    const kind = id in BROKEN_FILMS ? ListVideo.shortVideo : KINDS[(first * 7) % KINDS.length]!;
    return {
      id,
      type: 1,
      typeName: name,
      name: title,
      imageUrl: `{storage}cases/${picture}.webp`,
      imageWidth: wide ? 1440 : 1080,
      imageHeight: wide ? 1080 : 1440,
      videoUrl: {
        [ListVideo.shortVideo]: `{storage}${BROKEN_FILMS[id] ?? `videos/cases/${picture}.mp4`}`,
        [ListVideo.panorama]: `{platform}static/panorama/index.html?id=${id}`,
      }[kind],
      shareLinks: `{platform}static/case/index.html?id=${id}`,
      parentType: kind,
      parentTypeName: KIND_NAMES[kind],
      braskId: designers[(first * 5) % designers.length]!.id,
      collectionCount: (index * 137 + 261) % 900,
      likeCount: index % 25 === 4 ? 12345 + index * 31 : (index * 613 + 348) % 1900,
      viewCount: (index * 977 + 2140) % 16_000,
      published: true,
    };
  });
}
