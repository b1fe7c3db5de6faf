import { bool, type Field, int, list, one, optional, real, record, text } from '@/vesk_base/entity/record';
import { DateFormat, DateUtil } from '@/vesk_base/utils/date_util';
import { realText } from '@/vesk_base/utils/real_text';
import { HOUSE_FIELDS } from './house_fields';

const option = { checked: bool, name: text, type: int };

export class LiveConditionsList extends record(option) {}
export class LivePositionList extends record(option) {}
export class MemberAgeList extends record(option) {}

type Options = readonly { name: string | null }[] | null;

/** The options' names in one line, without names of a single character, which tell the user nothing. */
const titleOf = (options: Options) =>
  (options ?? [])
    .map(it => it.name ?? '')
    .filter(it => it.length > 1)
    .join(' | ');

/** The people in a house and how they live. */
export class FamilyStructurDetailEntity extends record({
  liveConditions: text,
  livePositionList: optional(list(() => LivePositionList)),
  livePosition: text,
  estateId: int,
  customerId: int,
  memberAgeList: optional(list(() => MemberAgeList)),
  memberAge: text,
  id: int,
  liveConditionsList: optional(list(() => LiveConditionsList)),
}) {
  getLiveConditionsListTitle() {
    return titleOf(this.liveConditionsList);
  }
  getLivePositionListTitle() {
    return titleOf(this.livePositionList);
  }
  getMemberAgeListTitle() {
    return titleOf(this.memberAgeList);
  }
  containNone() {
    return ![this.liveConditionsList, this.livePositionList, this.memberAgeList].some(it => it?.length);
  }
}

/** The code `houseStructure` is the position in this list, counted from 1. */
export const HOUSE_STRUCTURES: readonly string[] = ['平层', '错层', '跃层', '复式', '别墅'];

/** The `areaId` of a house without a district. */
export const WHOLE_CITY = -2;

/** Servers send this field as a number or as a string. */
const area: Field<number> = {
  ...real,
  read: value => real.read(typeof value === 'string' && value.trim() ? Number(value) : value),
};

/** The `relegationType` of the user's own houses; others belong to relatives. */
export const OWN_HOUSE = 1;

/** A house. A record without an id means that there is no house. */
export class EstateEntity extends record({
  ...HOUSE_FIELDS,
  address: text,
  homeInfoVO: optional(one(() => FamilyStructurDetailEntity)),
  createTime: int,
  id: int,
  /** In square metres. */
  insideArea: area,
  isDeleted: bool,
  isLocked: bool,
  liftBind: int,
  /** 1 when a renovation is planned for `reformTime`. */
  reformPlan: int,
  braskId: int,
  reformTime: int,
  reformTimeFormat: text,
  relativeNum: int,
  relegationType: int,
}) {
  get isSet() {
    return !!this.id;
  }

  /** Empty for an unknown code. */
  get structureWord() {
    return HOUSE_STRUCTURES[(this.houseStructure ?? 0) - 1] ?? '';
  }

  /** The region with a trailing space, to be followed by the rest of the address. */
  getAreaName() {
    const { area: region, provinceName, cityName, areaName } = this;
    if (region === null || region === '全部') return '';
    const isMunicipality = cityName === `${provinceName}市`;
    return [isMunicipality ? null : provinceName, cityName, areaName]
      .map(it => (it ? `${it} ` : ''))
      .join('');
  }

  get getInsideArea() {
    return this.insideArea === null ? '0' : realText(this.insideArea);
  }

  get getRelativeNumStr() {
    return String(this.relativeNum ?? 1);
  }

  getReformTime() {
    return this.reformTime
      ? DateUtil.getDateStrByMs(this.reformTime, { format: DateFormat.YEAR_MONTH_DAY })
      : '';
  }

  getBathAndRoomAndHallAndKitchenNum() {
    const { roomNum, hallNum, kitchenNum, bathroomNum } = this;
    const counts = Object.entries({ 室: roomNum, 厅: hallNum, 厨: kitchenNum, 卫: bathroomNum })
      .map(([word, count]) => ((count ?? 0) > 0 ? `${count}${word}` : ''))
      .join('');
    return counts && ` | ${counts}`;
  }
}
