import { ask } from '@/vesk_base/api/ask';
import { realText } from '@/vesk_base/utils/real_text';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { type EstateChange, UpdateEstateApi } from '../../../api/houses/estate_apis';
import { makeHouse } from '../../../api/houses/make_house';
import { type EstateEntity, HOUSE_STRUCTURES, WHOLE_CITY } from '../../../entity/houses/estate_entity';
import type { Result } from '../../../entity/houses/region';
import { RegExpUtils } from '../../../utils/regexp_utils';
import { trackHouseAdded } from './house_analytics';

const ALL_DISTRICTS = '全部';
const MOST_ROOMS = 5;
const ROOM_WORDS = ['室', '厅', '厨', '卫'];

/** Columns of the picker for the room counts; the index of an entry is its count. A larger house has longer columns. */
export const roomColumns = (counts: readonly number[]) =>
  ROOM_WORDS.map((word, at) =>
    Array.from({ length: Math.max(counts[at]!, MOST_ROOMS) + 1 }, (_, count) => `${count}${word}`),
  );

const roomsText = (counts: readonly number[]) =>
  ROOM_WORDS.map((word, at) => (counts[at]! > 0 ? `${counts[at]}${word}` : '')).join('');

type RegionNames = Pick<Result, 'provinceName' | 'cityName' | 'areaName'>;

const regionText = ({ provinceName, cityName, areaName }: RegionNames) =>
  [provinceName, cityName, areaName].filter(it => it && it !== ALL_DISTRICTS).join('-');

export type TextField = 'housingEstate' | 'address' | 'insideArea';

/** Base of both house forms: input, validation and requests. */
export abstract class HouseFormVM extends ViewStateModel {
  readonly texts: Record<TextField, string> = { housingEstate: '', address: '', insideArea: '' };
  region: { provinceId: number; cityId: number; areaId: number; area: string } | null = null;
  /** Last choice in the region picker. Stays null until then, even if the house has a region. */
  pickedRegion: Result | null = null;
  houseStructure = 1;
  /** Bedrooms, living rooms, kitchens and bathrooms. */
  roomCounts = [0, 0, 0, 0];
  roomsText: string | null = null;
  hasPlan = false;
  dateText: string | null = null;
  /** True once the user has changed something: leaving the form then asks for a confirmation. */
  isEdited = false;
  /** Set once `addHouseInfo` has added the house. */
  newHouseId: number | null = null;

  /** `house` is null for a new house. */
  constructor(readonly house: EstateEntity | null) {
    super();
    if (!house) return;
    const { provinceId, cityId, areaId, insideArea } = house;
    if (provinceId !== null && cityId !== null && house.provinceName && house.cityName)
      this.region = { provinceId, cityId, areaId: areaId ?? WHOLE_CITY, area: regionText(house) };
    this.texts.housingEstate = house.housingEstate ?? '';
    this.texts.address = house.address ?? '';
    this.texts.insideArea = insideArea === null ? '' : realText(insideArea);
    this.houseStructure = house.houseStructure ?? 1;
    this.roomCounts = [house.roomNum, house.hallNum, house.kitchenNum, house.bathroomNum].map(it => it ?? 0);
    this.roomsText = roomsText(this.roomCounts);
    this.dateText = house.reformTimeFormat || null;
  }

  /** Whether the renovation plan is part of the form. */
  abstract get asksForPlan(): boolean;
  protected abstract changeOf(id: number): EstateChange;
  /** The previous page, for the analytics event of a new house. */
  protected abstract get createdFrom(): string | null;

  get isLocked() {
    return this.house?.isLocked === true;
  }

  get mustAskToLeave() {
    return this.isEdited && !this.isLocked;
  }

  setText(field: TextField, text: string) {
    this.texts[field] = text;
    this.noteEdit();
  }

  setRegion(picked: Result) {
    this.pickedRegion = picked;
    this.region = {
      provinceId: Number(picked.provinceId),
      cityId: Number(picked.cityId),
      areaId: picked.areaName === ALL_DISTRICTS ? WHOLE_CITY : Number(picked.areaId),
      area: regionText(picked),
    };
    this.notifyListeners();
  }

  setStructure(code: number) {
    this.houseStructure = code;
    this.noteEdit();
  }

  setRoomCounts(counts: number[]) {
    this.roomCounts = counts;
    this.roomsText = roomsText(counts) || null;
    this.noteEdit();
  }

  setPlan(hasPlan: boolean) {
    this.hasPlan = hasPlan;
    this.notifyListeners();
  }

  setDate(text: string) {
    this.dateText = text;
    this.notifyListeners();
  }

  noteEdit() {
    this.isEdited = true;
    this.notifyListeners();
  }

  /** The error message for the first invalid field; null if all are valid. */
  get problem(): string | null {
    if (!this.region) return '请选择城市';
    const { housingEstate, houseStructure, insideArea, address } = this.facts;
    if (!housingEstate) return '请输入小区名称';
    if (!houseStructure) return '请选择楼型';
    if (!insideArea) return this.house ? '请输入房子面积' : '请输入房屋面积';
    if (['0', '0.', '0.0', '0.00'].includes(insideArea)) return '房屋面积输入不正确';
    if (this.hasPlan && !this.dateText) return '请选择改造时间';
    if (Number(insideArea) < 1) return '房屋面积不能小于1';
    if (Number(insideArea) > 10_000) return '房屋面积最大不能超过10000';
    if (address && !RegExpUtils.isHouseAddressRegExp(address)) return this.wrongCharacters('街道门牌');
    if (!RegExpUtils.isHouseAddressRegExp(housingEstate)) return this.wrongCharacters('小区名称');
    return null;
  }

  /**
   * Adds the house. Later calls correct the same house, since users cannot delete a duplicate. Resolves to its id, or
   * to null after an error, which has been shown.
   */
  async addHouseInfo(): Promise<number | null> {
    const { newHouseId } = this;
    if (newHouseId !== null) {
      const { success } = await ask(new UpdateEstateApi(), this.changeOf(newHouseId));
      return success ? newHouseId : null;
    }
    const params = { ...this.facts, ...this.plan, ...this.rooms };
    const { pickedRegion, createdFrom } = this;
    const id = (this.newHouseId = await makeHouse(params));
    const buildingType = HOUSE_STRUCTURES[params.houseStructure - 1];
    trackHouseAdded({ ...params, id, region: pickedRegion, buildingType, source: createdFrom });
    return id;
  }

  /** Saves the house and updates the shared record: the next editor may open before the page below has reloaded. */
  async updateHouseInfo(): Promise<boolean> {
    const house = this.house!;
    const { record } = this;
    const { success } = await ask(new UpdateEstateApi(), this.changeOf(house.id!));
    if (success) Object.assign(house, record);
    return success;
  }

  /** The input as fields of the server's record. */
  private get record(): Partial<EstateEntity> {
    const { facts, rooms, pickedRegion, plan } = this;
    const { provinceName, cityName, areaName } = pickedRegion ?? this.house!;
    const region = { provinceName, cityName, areaName: areaName === ALL_DISTRICTS ? '' : areaName };
    const { reformPlan, reformTime: day } = plan;
    const reform = { reformPlan, reformTimeFormat: day, reformTime: Date.parse(`${day}T12:00`) || null };
    const insideArea = Number(facts.insideArea);
    return { ...facts, ...rooms, ...region, insideArea, ...(this.asksForPlan && reform) };
  }

  protected wrongCharacters(label: string) {
    return `${label}输入错误(限中文,英文,数字)`;
  }

  protected get facts() {
    return {
      ...this.region!,
      housingEstate: this.texts.housingEstate.trim(),
      houseStructure: this.houseStructure,
      insideArea: this.texts.insideArea.trim(),
      address: this.texts.address.trim(),
    };
  }

  protected get plan() {
    return { reformTime: (this.hasPlan && this.dateText) || '', reformPlan: this.hasPlan ? 1 : 0 } as const;
  }

  protected get rooms() {
    const [roomNum = 0, hallNum = 0, kitchenNum = 0, bathroomNum = 0] = this.roomCounts;
    return { roomNum, hallNum, kitchenNum, bathroomNum };
  }
}
