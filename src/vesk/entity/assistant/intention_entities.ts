import { bool, int, list, optional, real, record, text } from '@/vesk_base/entity/record';

/** The user's request for workers (意向单), which the server creates from the answers in the construction assistant. */
export class CreateIntentionEntity extends record({ id: int, detailUrl: text, workerType: int }) {}

class Skilled extends record({ id: int, name: text }) {}

/** One worker who was matched to an intention sheet. */
export class Workers extends record({
  id: int,
  name: text,
  avatar: text,
  workerType: int,
  workerTypeName: text,
  age: int,
  /** The user has contacted this worker about the sheet. */
  communicated: bool,
  /** Years of work. */
  seniority: int,
  nativePlace: text,
  evaluate: real,
  hasAuthRealName: bool,
  hasInsurance: bool,
  skilled: optional(list(() => Skilled)),
}) {}

export class MatchedWorkerOrderEntity extends record({
  hasNext: bool,
  workers: optional(list(() => Workers)),
}) {}
