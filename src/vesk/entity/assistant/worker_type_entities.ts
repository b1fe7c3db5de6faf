import { int, list, optional, record, text } from '@/vesk_base/entity/record';

/** A construction item of a worker type. */
class Items extends record({ id: int, name: text }) {}

export class WorkerTypeEntity extends record({
  workerType: int,
  icon: text,
  workerTypeName: text,
  items: optional(list(() => Items)),
}) {}

/** A worker type, as listed on the page where the user chooses the work. */
export class WorkerJobInfo extends record({
  presentation: text,
  workerType: int,
  workerTypeDetail: text,
  workerTypeName: text,
  workerTypeBackGroundImg: text,
  workerTypeImg: text,
}) {}

/** A task of a worker type, as listed on the page where the user chooses the work. */
export class WorkerConstructionItem extends record({
  id: int,
  name: text,
  workerType: int,
  workerTypeName: text,
  icon: text,
}) {}

export enum WorkChoiceType {
  constructionItem = 1,
  workerType = 2,
}

/** The construction item or the worker type that the user has chosen. */
export interface SelectConstructionItemOrWorkerTypeArg {
  type: WorkChoiceType;
  /** The chosen item, or all items of the chosen worker type, which may be none. */
  workerConstructionList: WorkerConstructionItem[];
}
