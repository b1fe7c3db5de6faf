import { int, record, text } from '@/vesk_base/entity/record';
import { RollLiveOnePageResEntity } from '../entity/live/roll_live_entity';
import { GetApi } from './base_api';

/** A type of public live rooms. */
export class ListLiveTypeEntity extends record({ name: text, type: int, backgroundImg: text }) {}

export class LiveListTypeApi extends GetApi<ListLiveTypeEntity[]> {
  override readonly row = ListLiveTypeEntity;
  override apiMethod() {
    return 'publicRoom/listType/-1';
  }
}

/** A page of the lives and replays of a `type`, with `rows` items. The first page is 1. */
export class LiveListItemApi extends GetApi<
  RollLiveOnePageResEntity,
  { type: number; rows: number; page: number }
> {
  override readonly entity = RollLiveOnePageResEntity;
  override apiMethod() {
    return 'publicRoom/roomMedia';
  }
}
