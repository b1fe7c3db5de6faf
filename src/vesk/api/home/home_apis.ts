import type { NoParams } from '@/wexa_http/api';
import { HttpMethod } from '@/wexa_http/options';

import { DesignVideoEntity } from '../../entity/cases/design_video_entity';
import {
  HomeAllRoomEntity,
  HomeLiveTapEntity,
  MaterialSubRouteEntity,
} from '../../entity/home/home_entities';
import { BaseApi } from '../base_api';

abstract class GetApi<D, P extends object = NoParams> extends BaseApi<D, P> {
  override readonly httpMethod = HttpMethod.get;
}

export class BuildingLiveStatisticsApi extends GetApi<unknown> {
  override apiMethod() {
    return 'live/statistics';
  }
  override onExtractResult(data: unknown) {
    return data;
  }
}

/** The live tabs of the home page, which goes by -2 there. */
export class HomeStatusTypeApi extends GetApi<HomeLiveTapEntity[]> {
  override apiMethod() {
    return 'publicRoom/listType/-2';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? HomeLiveTapEntity.listFrom(data) : [];
  }
}

/** The cases, ten a page; `page` begins with 1. */
export class CaseV2ListApi extends GetApi<
  DesignVideoEntity,
  { page: number; parentType?: number; rows?: number }
> {
  override apiMethod() {
    return 'case/v2/list';
  }
  override onExtractResult(data: unknown) {
    return DesignVideoEntity.fromJson(data);
  }
}

export class HomeConfigApiV4 extends GetApi<MaterialSubRouteEntity[]> {
  override apiMethod() {
    return 'home/config/versions/6';
  }
  override onExtractResult(data: unknown) {
    return MaterialSubRouteEntity.listFrom(data);
  }
}

export class HomeAllRoomMediaApi extends GetApi<HomeAllRoomEntity> {
  override apiMethod() {
    return 'publicRoom/recommedRoomMedia';
  }
  override onExtractResult(data: unknown) {
    return HomeAllRoomEntity.fromJson(data);
  }
}
