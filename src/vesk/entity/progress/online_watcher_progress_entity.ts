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
  /** Planned, in days; 0 when there is no plan. */
  workTime: int,
  finish: bool,
  /** Absent or 0 while the stage has not begun. */
  startDate: int,
  finishDate: int,
  pictureUrl: text,
  video: optional(one(() => Video)),
  items: optional(list(() => Items)),
}) {}

/** How far the construction of one service has come. The public page of its site shows it too. */
export class OnlineWatcherProgressEntity extends record({
  id: int,
  name: text,
  workTime: int,
  progressRate: int,
  types: optional(list(() => Types)),
}) {}

/** The place of the stage after the last finished one: beyond the list when all are done. */
export const ongoingStageIndex = (types: Types[]) => types.findLastIndex(it => it.finish) + 1;
