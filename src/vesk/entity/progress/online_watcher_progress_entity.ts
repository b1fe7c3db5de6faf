import { bool, int, list, one, optional, record, text } from '@/vesk_base/entity/record';

export class Video extends record({ fileUrl: text, thumbnailUrl: text }) {}

/** One check item of a stage. */
export class Items extends record({
  id: int,
  content: text,
  violation: bool,
  finish: bool,
  pictureNumber: int,
}) {}

/** One stage of the construction. */
export class Types extends record({
  id: int,
  name: text,
  /** The planned duration in days; 0 without a plan. */
  workTime: int,
  finish: bool,
  /** Null or 0 before the stage has started. */
  startDate: int,
  finishDate: int,
  pictureUrl: text,
  video: optional(one(() => Video)),
  items: optional(list(() => Items)),
}) {}

/** The progress of the construction for one service. The site's public page shows it too. */
export class OnlineWatcherProgressEntity extends record({
  id: int,
  name: text,
  workTime: int,
  progressRate: int,
  types: optional(list(() => Types)),
}) {}

/** The index of the stage after the last finished one; equals the length when all are finished. */
export const ongoingStageIndex = (types: Types[]) => types.findLastIndex(it => it.finish) + 1;
