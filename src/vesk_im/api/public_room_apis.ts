import { int, record, text } from '@/vesk_base/entity/record';
import { HttpMethod } from '@/wexa_http/options';

import { RollLiveOnePageResEntity } from '../entity/live/roll_live_entity';
import { BaseApi } from './base_api';

/** A kind of public live rooms. */
export class ListLiveTypeEntity extends record({ name: text, type: int, backgroundImg: text }) {}

export class LiveListTypeApi extends BaseApi<ListLiveTypeEntity[]> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'publicRoom/listType/-1';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? ListLiveTypeEntity.listFrom(data) : [];
  }
}

/** The lives and replays of a `type`: `rows` of them a `page`, which begins with 1. */
export class LiveListItemApi extends BaseApi<
  RollLiveOnePageResEntity,
  { type: number; rows: number; page: number }
> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'publicRoom/roomMedia';
  }
  override onExtractResult(data: unknown) {
    return RollLiveOnePageResEntity.fromJson(data);
  }
}
