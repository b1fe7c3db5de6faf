import { ACCOUNT_FIELDS } from '@/vesk_base/entity/account_fields';
import { record } from '@/vesk_base/entity/record';

/** The server's reply when a view of a replay is counted. The app does not use it. */
export class StatisticsWatchDataEntity extends record(ACCOUNT_FIELDS) {}
