import { ACCOUNT_FIELDS } from '@/vesk_base/entity/account_fields';
import { record } from '@/vesk_base/entity/record';

/** What the server answers when a replay is counted as seen. Nothing of it is kept or shown. */
export class StatisticsWatchDataEntity extends record(ACCOUNT_FIELDS) {}
