import { int, list, one, optional, real, record, text } from '@/vesk_base/entity/record';
import { realText } from '@/vesk_base/utils/real_text';

const LIVE = 1;

export class Equipments extends record({
  equipmentId: int,
  lastPhoto: text,
  liveToken: text,
  liveUrl: text,
  status: int,
  thumbnail: text,
}) {}

/** The house of a site in the list. */
export class EstateVO extends record({
  area: text,
  areaId: int,
  areaName: text,
  bathroomNum: int,
  buildingArea: real,
  cityId: int,
  cityName: text,
  companyId: int,
  createTime: int,
  decorationSituation: int,
  decorationSituationName: text,
  hallNum: int,
  houseStructure: int,
  houseStructureName: text,
  houseType: int,
  housingEstate: text,
  housingEstateId: int,
  insideArea: real,
  kitchenNum: int,
  provinceId: int,
  provinceName: text,
  roomNum: int,
  projectStageName: text,
  latitude: real,
  longitude: real,
}) {
  /** Place, rooms and size in one line. A count of one is not worth its room there. */
  getLiveInfo() {
    const { provinceName, cityName, areaName, roomNum, hallNum, insideArea } = this;
    const place = [provinceName, cityName, areaName].filter(Boolean).join(' ');
    const halls = (hallNum ?? 0) > 1 ? `${hallNum}厅` : '';
    const rooms = (roomNum ?? 0) > 1 ? `${roomNum}室${halls} | ` : '';
    const size = insideArea !== null && insideArea > 0 ? `${realText(insideArea)}㎡` : '';
    return `${place} | ${rooms}${size}`;
  }
}

export class BuildingSiteListEntity extends record({
  equipments: optional(list(() => Equipments)),
  estateVO: optional(one(() => EstateVO)),
  id: int,
  projectStageName: text,
  thumbnail: text,
  /** How many people watch, or have watched. */
  hot: int,
  status: int,
}) {
  get isLive() {
    return this.status === LIVE;
  }
}
