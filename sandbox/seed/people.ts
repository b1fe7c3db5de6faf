/*
 * Provides the profiles of the professionals whom cases and services refer to. The first identity
 * is read from an account through `identityOf`, the others are written out with `who`; `designers`
 * then numbers them by position and adds the trade part. The list is built once, on import, so a
 * later change to an account does not reach it.
 */
import { accountSeed } from './accounts';

interface Role {
  type: number;
  typeName: string;
}

/** The profile of a person. `identityOf` reads it from the account, if the person has one. */
interface Identity {
  name: string | null;
  avatar: string | null;
  /** 1 for a man, 2 for a woman. */
  sex: number | null;
  bgImage: string | null;
  intro: string | null;
  roles: Role[];
}

/** What the platform adds to the profiles of designers and workers. */
interface Trade {
  tags: string[];
  constructItems: string[];
  /** Empty if the person is not certified. */
  certification: string;
}

export interface Professional extends Identity, Trade {
  id: number;
}

export const OFFICIAL = { id: 0, name: 'Terravo', avatar: '{storage}avatars/official.webp' };

/**
 * Absent fields become null because Identity has no optional ones. An empty string stays as it is,
 * since `??` replaces just null and undefined.
 */
export function identityOf(account: ReturnType<typeof accountSeed>[number]): Identity {
  return {
    name: account.name ?? null,
    avatar: account.avatar ?? null,
    sex: account.sex ?? null,
    bgImage: account.bgImage ?? null,
    intro: account.description ?? null,
    roles: (account.roleVOList ?? []).map(it => ({ type: it.type ?? 0, typeName: it.name ?? '' })),
  };
}

/**
 * Profiles with the same role share one of these objects, so changing it through one profile would
 * change the others too.
 */
const DESIGNER = { type: 1, typeName: '设计师' };
const CUSTOM = { type: 2, typeName: '定制设计师' };
const SITE = { type: 4, typeName: '施工顾问' };
const SURVEYOR = { type: 12, typeName: '量房师' };
const MATERIAL = { type: 16, typeName: '材料顾问' };
const ADVISER = { type: 18, typeName: '设计顾问' };

const who = (name: string, face: string, sex: number, room: string, roles: Role[], intro: string) => ({
  name,
  avatar: `{storage}avatars/${face}.webp`,
  sex,
  bgImage: `{storage}cases/${room}_wide.webp`,
  roles,
  intro,
});

/**
 * The position decides the id: the account 3001 has to stay first to keep its own id, and the next
 * two become 3002 and 3003, which services.ts looks up. Add new people at the end. Without the
 * account 3001, the import throws.
 */
const IDENTITIES: Identity[] = [
  identityOf(accountSeed().find(it => it.id === 3001)!),
  who(
    '周航',
    'manager',
    1,
    'kitchen_modern',
    [SITE, MATERIAL],
    '管过两百多个工地，图纸上的每条线都要能落地。',
  ),
  who('许小满', 'xu', 2, 'dining_room_sweet', [DESIGNER], '喜欢颜色，也喜欢把颜色用得刚刚好。'),
  who(
    '叶知秋',
    'ye',
    2,
    'study_chinese',
    [DESIGNER, CUSTOM],
    '从业十二年，前五年做园林，后七年做住宅。我相信好的房子和好的院子一样，要留白，要有四季，要经得起天天看。每个方案都从一次长谈开始：几点起床，在哪里读书，谁来做饭，客人多久来一次。把这些问清楚，平面图就已经画好了一半。',
  ),
  who(
    '顾言设计',
    'gu',
    2,
    'living_room_luxury',
    [ADVISER, MATERIAL],
    '大平层与别墅的全案设计，从格局到软装。',
  ),
  who('沈木木', 'shen', 2, 'dining_room_japandi', [DESIGNER], '木头、亚麻和自然光，是我最常用的三种材料。'),
  who(
    '陈一诺空间工作室',
    'chen',
    1,
    'bedroom_modern',
    [DESIGNER, CUSTOM],
    '六个人的小工作室，一年只接二十个家。',
  ),
  who('方圆', 'fang', 1, 'tv_wall_nordic', [ADVISER], '先算清预算，再谈风格。'),
  who('何安', 'he', 1, 'childrens_room_cream', [DESIGNER, SURVEYOR], '两个孩子的爸爸，专做会长大的家。'),
  who('宋时雨', 'song', 2, 'bedroom_french', [DESIGNER], '在老房子里找新的住法。'),
  who('梁栋', 'liang', 1, 'tv_wall_modern', [CUSTOM], '柜子做对了，家就不会乱。'),
  who('唐果', 'tang', 2, 'dressing_room_japandi', [DESIGNER], ''),
];

/**
 * Each designer takes 3 to 5 neighbouring tags, starting two further on than the one before and
 * wrapping round at the end. Index 4 takes 3 + 1 = 4 tags from position 8 % 7 = 1. Seven tags are
 * enough to avoid repeats within one profile.
 */
const TAGS = ['小户型', '全屋收纳', '旧房改造', '无主灯', '亲子住宅', '软装搭配', '开放式厨房'];

/** The designers, who are the authors of all cases. Their ids start at 3001. */
export const designers: Professional[] = IDENTITIES.map((identity, index) => ({
  id: 3001 + index,
  ...identity,
  tags: Array.from({ length: 3 + (index % 3) }, (_, at) => TAGS[(index * 2 + at) % TAGS.length]!),
  constructItems: [],
  certification: index % 4 === 2 ? '' : '平台认证',
}));
