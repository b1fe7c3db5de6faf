import type { Professional } from './people';

interface WorkerType {
  workerType: number;
  workerTypeName: string;
  icon: string;
  /** Shows a building site with this type of work. */
  photo: string;
  /** The tasks of this type, with the price of a unit in fen. */
  items: { id: number; name: string; price: number; unit: string }[];
}

interface Worker extends Professional {
  workerType: number;
  workerTypeName: string;
  age: number;
  /** Years of work. */
  seniority: number;
  nativePlace: string;
  hasAuthRealName: boolean;
  hasInsurance: boolean;
  skilled: { id: number; name: string }[];
}

type Item = [name: string, yuan: number, unit: string];

const type = (workerType: number, workerTypeName: string, picture: string, ...items: Item[]): WorkerType => ({
  workerType,
  workerTypeName,
  icon: `{storage}trades/${picture}.webp`,
  photo: `{storage}sites/${picture}.webp`,
  items: items.map(([name, yuan, unit], at) => ({
    id: workerType * 100 + at + 1,
    name,
    price: yuan * 100,
    unit,
  })),
});

/** The first type has seven workers, which fill several pages of the list; the last one has none. */
export const workerTypes: WorkerType[] = [
  type(
    1,
    '泥瓦工',
    'tiles',
    ['墙砖铺贴', 72, '㎡'],
    ['地砖铺贴', 68, '㎡'],
    ['地面找平', 35, '㎡'],
    ['防水施工', 55, '㎡'],
  ),
  type(2, '水电工', 'pipes', ['水路改造', 48, '米'], ['电路改造', 38, '米'], ['灯具安装', 40, '盏']),
  type(3, '木工', 'wood', ['石膏板吊顶', 120, '㎡'], ['现场柜体', 380, '㎡'], ['地板铺装', 30, '㎡']),
  type(4, '油漆工', 'paint', ['墙面批灰', 26, '㎡'], ['乳胶漆涂刷', 15, '㎡'], ['艺术漆', 90, '㎡']),
  type(5, '拆除工', 'walls', ['墙体拆除', 60, '㎡'], ['旧砖铲除', 28, '㎡'], ['垃圾清运', 450, '车']),
];

const WORKER = { type: 14, typeName: '工人' };
const FOREMAN = { type: 17, typeName: '工长' };

const ROWS: [name: string, workerType: number, age: number, seniority: number, nativePlace: string][] = [
  ['王建国', 1, 48, 26, '安徽安庆'],
  ['李长顺', 1, 52, 30, '江苏南通'],
  ['赵永刚', 1, 41, 18, '河南信阳'],
  ['孙德胜', 1, 45, 22, '浙江东阳'],
  ['吴海涛', 1, 36, 12, '江西上饶'],
  ['郑宝田', 1, 50, 27, '湖北孝感'],
  ['马小军', 1, 29, 6, '四川南充'],
  ['刘志强', 2, 43, 20, '安徽六安'],
  ['胡文斌', 2, 34, 11, '江苏盐城'],
  ['徐有根', 3, 55, 35, '浙江东阳'],
  ['高明亮', 4, 39, 16, '山东临沂'],
];

/** Their ids start at 4001. The first one is also a foreman; the seventh is new, uninsured and not yet evaluated. */
export const workers: Worker[] = ROWS.map(([name, workerType, age, seniority, nativePlace], index) => {
  const { workerTypeName, photo, items } = workerTypes.find(it => it.workerType === workerType)!;
  const skilled = items.filter((_, at) => at !== index % 5).map(({ id, name }) => ({ id, name }));
  const isNew = seniority < 10;
  return {
    id: 4001 + index,
    name,
    avatar: `{storage}avatars/worker_${(index % 6) + 1}.webp`,
    sex: 1,
    bgImage: photo,
    intro: `${nativePlace}人，做${workerTypeName}${seniority}年。每天收工前清理现场，验收合格再结工钱。`,
    roles: index === 0 ? [FOREMAN, WORKER] : [WORKER],
    tags: [workerTypeName],
    constructItems: skilled.map(it => it.name),
    certification: isNew ? '' : '实名认证',
    workerType,
    workerTypeName,
    age,
    seniority,
    nativePlace,
    hasAuthRealName: !isNew,
    hasInsurance: !isNew && index % 3 !== 2,
    skilled,
  };
});
