/*
 * Loads the content of the home page with GET requests: live tabs and statistics, cases,
 * configuration and room media. Plain lists are read through `row`, while a page of cases or the
 * room media comes as a single `entity`.
 */
import { DesignVideoEntity } from '../../entity/cases/design_video_entity';
import {
  HomeAllRoomEntity,
  HomeLiveTapEntity,
  MaterialSubRouteEntity,
} from '../../entity/home/home_entities';
import { GetApi } from '../base_api';

/**
 * Sets neither `entity` nor `row`, so the data stays `unknown` and the caller has to check its
 * shape.
 */
export class BuildingLiveStatisticsApi extends GetApi {
  override apiMethod() {
    return 'live/statistics';
  }
}

/** The tabs of the home page's live area, which has the id -2 on the server. */
export class HomeStatusTypeApi extends GetApi<HomeLiveTapEntity[]> {
  override readonly row = HomeLiveTapEntity;
  override apiMethod() {
    return 'publicRoom/listType/-2';
  }
}

/** The cases, ten per page; `page` starts at 1. */
export class CaseV2ListApi extends GetApi<
  DesignVideoEntity,
  { page: number; parentType?: number; rows?: number }
> {
  override readonly entity = DesignVideoEntity;
  override apiMethod() {
    return 'case/v2/list';
  }
}

/**
 * The path, not the class name, sets the version: this asks for 6.
 */
export class HomeConfigApiV4 extends GetApi<MaterialSubRouteEntity[]> {
  override readonly row = MaterialSubRouteEntity;
  override apiMethod() {
    return 'home/config/versions/6';
  }
}

export class HomeAllRoomMediaApi extends GetApi<HomeAllRoomEntity> {
  override readonly entity = HomeAllRoomEntity;
  override apiMethod() {
    return 'publicRoom/recommedRoomMedia';
  }
}
