import { int, list, one, optional, real, record, text } from '@/vesk_base/entity/record';
import { realText } from '@/vesk_base/utils/real_text';

import { OnlineWatcherProgressEntity, Video } from '../progress/online_watcher_progress_entity';

/** One camera of a site. */
export class Equipments extends record({
  equipmentId: int,
  lastPhoto: text,
  liveToken: text,
  liveUrl: text,
  status: int,
  thumbnail: text,
  serialNo: text,
}) {}

/** The house on a site's own page. */
export class EstateVO extends record({
  area: text,
  areaId: int,
  areaName: text,
  bathroomNum: int,
  buildingArea: real,
  cityId: int,
  cityName: text,
  companyId: int,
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
}) {
  get addressLine() {
    const { area, roomNum, hallNum, insideArea } = this;
    const rooms = (roomNum ? `${roomNum}室` : '') + (hallNum ? `${hallNum}厅` : '');
    return `${area ?? ''}${rooms && ` · ${rooms}`} · ${insideArea === null ? '' : realText(insideArea)}㎡`;
  }
}

export class BuildingSiteDataEntity extends record({
  equipments: optional(list(() => Equipments)),
  /** Recordings; they show when there is no camera. */
  videos: optional(list(() => Video)),
  estateVO: optional(one(() => EstateVO)),
  projectReport: optional(one(() => OnlineWatcherProgressEntity)),
  hot: int,
  serveRecordId: int,
}) {}
