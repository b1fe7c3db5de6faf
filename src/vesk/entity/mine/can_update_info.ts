import { bool, int, record } from '@/vesk_base/entity/record';

/** Whether the user may change avatar, nickname and sex. Workers may not, since the platform has verified theirs. */
export class CanUpdateInfo extends record({ canUpdate: bool, occaecatd: int }) {}
