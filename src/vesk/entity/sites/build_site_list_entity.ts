import { int, list, one, optional, real, record, text } from '@/vesk_base/entity/record';
import { realText } from '@/vesk_base/utils/real_text';

import { HOUSE_FIELDS } from '../houses/house_fields';
import { CAMERA_FIELDS } from './site_fields';

const LIVE = 1;

class Equipments extends record(CAMERA_FIELDS) {}

/** The house of a site in the list of sites. */
export class EstateVO extends record({
  ...HOUSE_FIELDS,
  createTime: int,
  projectStageName: text,
  latitude: real,
  longitude: real,
}) {
  /** Location, rooms and size in one line. Leaves out a room count of one to save space. */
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
  /** The number of current and past viewers. */
  hot: int,
  status: int,
}) {
  get isLive() {
    return this.status === LIVE;
  }
}
