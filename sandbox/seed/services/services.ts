/*
 * Supplies the services that customers have ordered for their houses. Each entry is put together
 * by spreading partial records: a kind with its icon and help page, the person who serves, and
 * then the fields of its own. `service` fills in the defaults around them, and `stages` turns a
 * count of finished stages into a status for each. The people are looked up in `designers` on
 * import, while ages in days become times when `serviceSeed` is called.
 */
import type { ServiceResEntity } from '@/vesk/entity/services/service_res_entity';
import type { Json } from '@/vesk_base/entity/record';

import { DAY } from '../../china_time';
import { now } from '../../clock';
import { designers } from '../people';

/** A service that was ordered for a house. Its cameras are in `deviceSeed`, its group chat is in `chatGroupSeed`. */
export interface Service extends Json<ServiceResEntity> {
  /**
   * Devices, project reports and `DELIVERING` refer to services by this id. Order ids are a
   * separate series that overlaps with it: order 5002 belongs to customer 1001, but service 5002
   * to customer 1002.
   */
  id: number;
  customerId: number;
  estateId: number;
  createTime: number;
  status: keyof typeof STATUS_NAMES;
  /** 1 design, 2 construction, 3 material. */
  superType: number;
  /** The text of the customer's evaluation. */
  review?: string;
  /** The secret in the URL of the service's report. Created when a user first asks for the URL. */
  reportToken?: string;
}

/**
 * The keys are also the type of `Service.status`, so a new status has to be added here before a
 * service can use it.
 */
export const STATUS_NAMES = { 1: '服务中', 2: '已完成', 3: '已取消', 4: '待验收', 9: '待接单', 12: '配送中' };

/**
 * The id has to exist in `designers`. Otherwise the destructuring throws, and as the constants
 * below call this on import, the whole module fails to load.
 */
function servedBy(servicerId: number) {
  const { name, avatar } = designers.find(it => it.id === servicerId)!;
  return { servicerId, servicerNickName: name, servicerAvatar: avatar };
}
/**
 * These hold the servicer fields of a service, ready to spread. They are not the roles that have
 * the same names in people.ts.
 */
const DESIGNER = servedBy(3001);
const FOREMAN = servedBy(3002);
const ADVISER = servedBy(3003);
export const BUTLER = {
  butlerId: 2001,
  butlerNickName: '客服小唐',
  butlerAvatar: '{storage}avatars/staff.webp',
};

/** The first `done` stages are complete and the next one is under way; null if the service has not started. */
export const stages = (done: number | null, ...names: string[]) =>
  names.map((stageName, index) => ({
    stage: index + 1,
    stageName,
    status: done === null || index > done ? 0 : index < done ? 2 : 1,
  }));

/**
 * Spread a kind before the fields of the service itself, because the later value wins: service
 * 5012 sets `helpUrl` to null after `DESIGN` and so loses its help page.
 */
const kind = (superType: number, type: number, icon: string, helpName: string) => ({
  superType,
  type,
  icon: `{storage}deliveries/icon_${icon}.webp`,
  helpUrl: 'service-help/index.html',
  helpName,
  helpIcon: '{storage}deliveries/help_corner.webp',
});
export const DESIGN = kind(1, 1, 'design', '设计须知');
/**
 * Construction has two kinds with the same `superType`, so `type` is what tells them apart. In the
 * seed, services of this kind have a `goodsName`, those of `WORKERS` a `workerTypeName`.
 */
export const BUILDING = kind(2, 6, 'steward', '施工须知');
export const WORKERS = kind(2, 14, 'worker', '验收标准');
export const MATERIAL = kind(3, 16, 'shop', '收货须知');

const products = (...names: string[]) => names.map(it => `{storage}products/${it}.webp`);

/**
 * `age` is in days before now. `more` comes last, so it can replace any default, including the
 * customer, the house and the butler. It replaces field by field: service 5012 sets `butlerId` to
 * 0 but keeps the butler's name and picture. The type insists on `superType`, which the kinds
 * bring along, and on `status`, which each entry states. As for `stages`, 3 finished out of five
 * names gives the statuses 2, 2, 2, 1, 0, while 3 out of three leaves none under way.
 */
const service = (
  id: number,
  age: number,
  more: Partial<Service> & Pick<Service, 'superType' | 'status'>,
): Service => ({
  id,
  customerId: 1001,
  estateId: 701,
  createTime: now() - age * DAY,
  extra: { stageTotal: -1, stageCompleteTotal: -1 },
  ...BUTLER,
  ...more,
});

/** In the order of the app's list. Anna has thirteen services of all types and states, Ben has one. */
export const serviceSeed = (): Service[] => [
  service(5001, 66, {
    ...BUILDING,
    ...FOREMAN,
    goodsName: '全屋施工',
    status: 1,
    stages: stages(3, '拆改', '水电', '泥木', '安装', '竣工'),
  }),
  service(5003, 98, {
    ...DESIGN,
    ...DESIGNER,
    goodsName: '全案设计',
    status: 2,
    stages: stages(3, '量房', '方案', '出图'),
  }),
  service(5004, 9, {
    ...MATERIAL,
    ...ADVISER,
    goodsName: '客餐厅家具套餐',
    status: 12,
    imgList: products('sofa', 'coffee_table', 'dining_table', 'dining_chair', 'sideboard'),
  }),
  service(5005, 20, {
    ...WORKERS,
    ...FOREMAN,
    workerTypeName: ['木工', '油漆工'],
    status: 4,
    stages: stages(2, '进场', '施工', '验收'),
  }),
  service(5006, 6, {
    ...DESIGN,
    ...DESIGNER,
    goodsName: '软装搭配设计',
    status: 1,
    stages: stages(1, '沟通', '选品', '摆场'),
  }),
  service(5007, 104, {
    ...DESIGN,
    ...DESIGNER,
    goodsName: '上门量房',
    status: 2,
    comment: { id: 1, rank: 4 },
    review: '准时到场，量得很仔细。',
  }),
  service(5008, 1, {
    ...WORKERS,
    servicerId: 0,
    workerTypeName: [],
    status: 9,
    stages: stages(null, '进场', '施工', '验收'),
  }),
  service(5009, 2, {
    ...MATERIAL,
    servicerId: 0,
    goodsName: '卫浴洁具',
    status: 9,
    imgList: products('bathtub', 'basin'),
  }),
  service(5010, 30, {
    ...MATERIAL,
    ...ADVISER,
    goodsName: '主卧床具',
    status: 2,
    comment: { id: 2, rank: 5 },
    review: '送货上楼，安装利落。',
    imgList: products('bed'),
  }),
  service(5011, 52, {
    ...WORKERS,
    ...FOREMAN,
    workerTypeName: ['水电工'],
    status: 2,
    stages: stages(3, '进场', '施工', '验收'),
  }),
  service(5012, 80, {
    ...DESIGN,
    goodsName: '全屋智能灯光与影音系统专项设计',
    status: 3,
    butlerId: 0,
    helpUrl: null,
  }),
  service(5013, 3, {
    ...BUILDING,
    estateId: 702,
    goodsName: '旧房局部改造',
    status: 9,
    stages: stages(null, '拆改', '水电', '泥木', '竣工'),
  }),
  service(5014, 4, {
    ...DESIGN,
    ...DESIGNER,
    estateId: 702,
    goodsName: '户型优化',
    status: 1,
    stages: stages(0, '量房', '方案'),
  }),
  service(5002, 40, {
    ...DESIGN,
    ...DESIGNER,
    customerId: 1002,
    estateId: 703,
    goodsName: '旧房改造设计',
    status: 2,
    stages: stages(3, '量房', '方案', '出图'),
  }),
];
