/*
 * Provides three houses of two users, together with the option lists from which a household is
 * described. An option's type is its place in its list plus one, and the seed refers to options
 * and relations by these numbers, so reordering a list changes what the houses say. User 1002 owns
 * house 703 and is also a relative on 701, which covers own and shared houses for one person.
 */
import type { EstateEntity } from '@/vesk/entity/houses/estate_entity';
import type { Json } from '@/vesk_base/entity/record';

/**
 * A key in `relations` should also be in `relatives`: house 701 lists 1002 in both, with type 5,
 * the fifth entry of `RELATION_TYPES`.
 */
export interface Estate extends Json<EstateEntity> {
  id: number;
  /** The id of the owner. */
  braskId: number;
  /** The ids of the relatives who may see the house too. */
  relatives: number[];
  /** The type of each relative's relation to the owner, by user id. */
  relations?: Record<number, number>;
}

const options = (...names: string[]) =>
  names.map((name, index) => ({ checked: false, name, type: index + 1 }));

/** The options with which users describe their household. */
export const FAMILY_OPTIONS = {
  liveConditionsList: options('独居', '二人世界', '三口之家', '二孩家庭', '三代同堂', '养宠家庭'),
  livePositionList: options('长期自住', '婚房', '改善住房', '养老', '度假', '出租'),
  memberAgeList: options('0-6岁', '7-17岁', '18-35岁', '36-50岁', '51-65岁', '65岁以上'),
};

/** The types start at 1, because 0 is the owner. */
export const RELATION_TYPES = ['配偶', '父亲', '母亲', '子女', '兄弟', '姐妹', '朋友', '其他'].map(
  (name, index) => ({
    name,
    type: index + 1,
  }),
);

/**
 * Returns just the chosen options, in list order whatever the order of the arguments; a number
 * without an option is dropped silently. The options are copied before they are checked, so the
 * shared lists stay unchecked. Types 3 and 6 of `liveConditionsList` give 三口之家 and 养宠家庭.
 */
const chosen = (list: keyof typeof FAMILY_OPTIONS, ...types: number[]) =>
  FAMILY_OPTIONS[list].filter(it => types.includes(it.type)).map(it => ({ ...it, checked: true }));

/**
 * In each house `area` repeats the names of province, city and district, joined by hyphens, so
 * these fields have to be changed together.
 */
export const estateSeed = (): Estate[] => [
  {
    id: 701,
    braskId: 1001,
    relatives: [1002],
    relations: { 1002: 5 },
    homeInfoVO: {
      id: 9701,
      estateId: 701,
      customerId: 1001,
      liveConditionsList: chosen('liveConditionsList', 3, 6),
      livePositionList: chosen('livePositionList', 1),
      memberAgeList: chosen('memberAgeList', 1, 3),
    },
    housingEstate: '幸福里',
    address: '3幢2单元1801室',
    area: '浙江省-杭州市-西湖区',
    provinceId: 330000,
    provinceName: '浙江省',
    cityId: 330100,
    cityName: '杭州市',
    areaId: 330106,
    areaName: '西湖区',
    houseStructure: 1,
    houseStructureName: '平层',
    roomNum: 3,
    hallNum: 2,
    kitchenNum: 1,
    bathroomNum: 2,
    insideArea: 89,
    buildingArea: 118.5,
    isLocked: false,
    reformPlan: 0,
  },
  {
    id: 702,
    braskId: 1001,
    relatives: [],
    housingEstate: '海曙名邸',
    address: '8幢502室',
    area: '浙江省-宁波市-海曙区',
    provinceId: 330000,
    provinceName: '浙江省',
    cityId: 330200,
    cityName: '宁波市',
    areaId: 330203,
    areaName: '海曙区',
    houseStructure: 4,
    houseStructureName: '复式',
    roomNum: 4,
    hallNum: 2,
    kitchenNum: 1,
    bathroomNum: 3,
    insideArea: 142.6,
    buildingArea: 168,
    isLocked: true,
    reformPlan: 0,
  },
  {
    id: 703,
    braskId: 1002,
    relatives: [],
    housingEstate: '滨江花园',
    address: '12号1203室',
    area: '上海-上海市-浦东新区',
    provinceId: 310000,
    provinceName: '上海',
    cityId: 310100,
    cityName: '上海市',
    areaId: 310115,
    areaName: '浦东新区',
    houseStructure: 1,
    houseStructureName: '平层',
    roomNum: 2,
    hallNum: 1,
    kitchenNum: 1,
    bathroomNum: 1,
    insideArea: 72,
    buildingArea: 95,
    isLocked: false,
    reformPlan: 0,
  },
];
