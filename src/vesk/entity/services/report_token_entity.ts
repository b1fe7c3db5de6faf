import { record, text } from '@/vesk_base/entity/record';

export class ReportTokenEntity extends record({
  /** Opens the report of one service. A secret: never to be logged. */
  token: text,
}) {}
