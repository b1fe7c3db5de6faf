/*
 * Describes a building site for its own page, combining its house, cameras, recordings and
 * progress report, and builds the line of text about the house.
 */
import { int, list, one, optional, record, text } from '@/vesk_base/entity/record';
import { realText } from '@/vesk_base/utils/real_text';

import { HOUSE_FIELDS } from '../houses/house_fields';
import { OnlineWatcherProgressEntity, Video } from '../progress/online_watcher_progress_entity';
import { CAMERA_FIELDS } from './site_fields';

/** One camera of a site. */
export class Equipments extends record({ ...CAMERA_FIELDS, serialNo: text }) {}

/** The house on a site's own page. */
export class EstateVO extends record(HOUSE_FIELDS) {
  /**
   * Joins area, rooms and size with dots. Three rooms and two halls give "3室2厅"; a count of 0 or
   * null is left out.
   */
  get addressLine() {
    const { area, roomNum, hallNum, insideArea } = this;
    const rooms = (roomNum ? `${roomNum}室` : '') + (hallNum ? `${hallNum}厅` : '');
    // An empty `rooms` also drops its own dot, so no two separators meet.
    return `${area ?? ''}${rooms && ` · ${rooms}`} · ${insideArea === null ? '' : realText(insideArea)}㎡`;
  }
}

export class BuildingSiteDataEntity extends record({
  equipments: optional(list(() => Equipments)),
  /** Recordings, shown if the site has no camera. */
  videos: optional(list(() => Video)),
  estateVO: optional(one(() => EstateVO)),
  projectReport: optional(one(() => OnlineWatcherProgressEntity)),
  hot: int,
  serveRecordId: int,
}) {}
