import { CallingEntity, HomeAllTipsInfo } from '../../entity/home/home_tips_entities';
import { BaseApi } from '../base_api';

export class HomeAllTipsApi extends BaseApi<HomeAllTipsInfo> {
  override apiMethod() {
    return 'home/queryAllTips';
  }
  override onExtractResult(data: unknown) {
    return HomeAllTipsInfo.fromJson(data);
  }
}

export class CheckCallingApi extends BaseApi<CallingEntity> {
  override apiMethod() {
    return 'home/queryTips/5';
  }
  override onExtractResult(data: unknown) {
    return CallingEntity.fromJson(data);
  }
}
