import { record, text } from '@/vesk_base/entity/record';

export class ReportTokenEntity extends record({
  /** Gives access to the web page with the report on one service. A secret: never log it. */
  token: text,
}) {}
