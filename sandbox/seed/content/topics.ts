/*
 * Derives the design and furniture topics, and the example cases under each, from the feed of home
 * cases and the list of products. Each row names a style or a room; the feed's cases that match it
 * lend the topic its pictures, film and panorama. While the rows are mapped to topics, the same
 * callback pushes their cases into a shared array, whose growing length numbers the cases across
 * all topics.
 */
import { ListVideo } from '@/vesk/entity/cases/design_video_entity';

import { homeProducts } from '../shop/home_products';
import { NOTES } from './case_details';
import { type Case, homeCaseSeed, partsOf, ROOMS, STYLES } from './home_cases';

interface Topic {
  id: number;
  /** 1 for a design, 2 for furniture made to measure. */
  type: number;
  name: string;
  reason: string;
  remark: string;
  thumbnailList: string[];
  video: string | null;
  panoUrl: string | null;
  panoThumbnail: string | null;
  /** The id of the designer who answers questions about the topic; 0 for the customer service. */
  servicerId: number;
  skuIds: number[];
}

interface TopicCase {
  id: number;
  designTopicId: number;
  name: string;
  remark: string;
  thumbnailList: string[];
}

/** `subject` is a style or a room; `goods` and `cases` say how many to show. `extras` can contain "film" and "vr". */
type Row = [subject: string, name: string, remark: string, goods: number, cases: number, extras?: string];

/**
 * A row's position decides its topic's id, and here its designer as well: the first is topic 601
 * with designer 3001, the twelfth 612 with 3012. A row added here moves the ids of all furniture
 * topics, which now start at 613.
 */
const DESIGNS: Row[] = [
  [
    'cream',
    '奶油风：被阳光晒软的家',
    '低饱和的暖白打底，圆角家具和哑光材质收掉所有棱角。适合采光一般、想让房子显大又不显冷的家庭。',
    14,
    12,
    'film vr',
  ],
  [
    'modern',
    '现代简约：少一件，多一分',
    '藏起柜门拉手、踢脚线和主灯，把预算花在每天摸得到的地方。',
    3,
    4,
    'vr',
  ],
  ['wabi', '侘寂风：和时间做朋友', '微水泥、粗陶与旧木，越用越好看。', 0, 0],
  ['japandi', '原木风：住进一棵树里', '浅色橡木贯穿全屋，留白比装饰更多。', 12, 5, 'film'],
  ['french', '法式复古：线条里的浪漫', '石膏线、拱门和鱼骨拼，层高两米七也做得出来。', 5, 3, 'vr'],
  ['nordic', '北欧风：把光留住', '白墙、浅木和一点点跳色，预算友好。', 8, 3],
  ['luxury', '轻奢风：克制的光泽', '岩板与黄铜只出现在视线停留的地方。', 9, 2, 'film vr'],
  ['chinese', '新中式：一盏茶的工夫', '不堆砌符号，只借比例和留白。', 6, 2],
  ['sweet', '马卡龙：给生活加点糖', '每个房间只用一种甜，其余交给白色。', 7, 2],
  ['living_room', '不围着电视转的客厅', '把客厅还给阅读、游戏和聊天。', 11, 3, 'film'],
  ['childrens_room', '会长大的儿童房', '从三岁到十二岁，只需要换一张床。', 4, 2],
  ['study', '两平米也能有的书房', '', 4, 1],
];

const FURNITURE: Row[] = [
  [
    'kitchen',
    '整体橱柜 高低台定制',
    '按身高定台面，按习惯排抽屉。柜体用多层实木板，五金质保十年。',
    12,
    4,
    'film vr',
  ],
  ['dressing_room', '衣帽间 到顶衣柜', '先数衣服，再画柜子。', 6, 3, 'vr'],
  ['tv_wall', '悬浮电视柜与整墙收纳', '八分藏，两分露。', 8, 3],
  ['bathroom', '浴室柜 岩板一体盆', '没有接缝，也就没有霉点。', 4, 2, 'film'],
  ['dining_room', '餐边柜与岛台', '小家电终于有了自己的位置。', 7, 2],
  ['bedroom', '床头背景与一体式床柜', '小卧室多出一立方米的收纳。', 5, 2],
];

const REASONS = ['本月最多人收藏', '设计师推荐', '落地还原度高', '小户型首选'];
const HOMES = ['滨江花园', '翠苑三区', '西溪里', '云栖公馆', '桂花城', '江南里', '望江府'];
const PICTURE_COUNTS = [3, 6, 1, 4, 2, 7];

export function topicSeed(): { topics: Topic[]; cases: TopicCase[] } {
  const feed = homeCaseSeed();
  const nameOf = (url: string) => partsOf(/(\w+)\.webp$/.exec(url)![1]!);
  const cases: TopicCase[] = [];

  const topics = [...DESIGNS, ...FURNITURE].map(
    ([subject, name, remark, goods, count, extras = ''], index) => {
      const id = 601 + index;
      const type = index < DESIGNS.length ? 1 : 2;
      const isFirst = (it: Case) => Number(nameOf(it.imageUrl).room === 'living_room');
      // A subject may be either a style or a room, so it is compared with both parts of the file
      // name. Living rooms come first, and the stable sort leaves the rest in feed order; for a
      // room as subject the sort changes nothing.
      const fitting = feed
        .filter(it => Object.values(nameOf(it.imageUrl)).includes(subject))
        .sort((a, b) => isFirst(b) - isFirst(a));
      // Feed cases can share a picture, so duplicates are dropped here; the order stays.
      const pictures = [...new Set(fitting.map(it => it.imageUrl))];
      const film = fitting.find(it => it.parentType === ListVideo.shortVideo && extras.includes('film'));
      const panorama = fitting.find(it => it.parentType === ListVideo.panorama && extras.includes('vr'));

      for (let at = 0; at < count; at++) {
        // Rotates the pictures so that successive cases open with different ones: of four
        // pictures, the second case (`at` is 1) gets indices 2, 3, 0, 1. A row with a case count
        // above 0 needs at least one fitting picture, because the first is parsed for the case's
        // name and remark.
        const turned = pictures.map((_, step) => pictures[(at + 1 + step) % pictures.length]!);
        const { room, style } = nameOf(turned[0]!);
        // With seven cases already stored, the next gets id 6108, the first home name again and
        // 69㎡, since 7 × 13 % 90 is 1.
        cases.push({
          id: 6101 + cases.length,
          designTopicId: id,
          name: `${HOMES[cases.length % HOMES.length]} ${68 + ((cases.length * 13) % 90)}㎡ ${STYLES[style]}${ROOMS[room]!.name}`,
          remark: at % 5 === 3 ? '' : NOTES[room]!,
          thumbnailList: turned.slice(0, PICTURE_COUNTS[at % PICTURE_COUNTS.length]),
        });
      }
      return {
        id,
        type,
        name,
        reason: REASONS[index % REASONS.length]!,
        remark,
        thumbnailList: pictures.slice(0, 4),
        video: film?.videoUrl ?? null,
        panoUrl: panorama?.videoUrl ?? null,
        panoThumbnail: panorama?.imageUrl ?? null,
        servicerId: type === 1 ? 3001 + index : 0,
        skuIds: Array.from(
          { length: goods },
          (_, at) => homeProducts[(index + at) % homeProducts.length]!.id!,
        ),
      };
    },
  );
  return { topics, cases };
}
