/*
 * Fetches the home page's tips, either all together or, through a fixed number in the path, the
 * calling information alone.
 */
import { CallingEntity, HomeAllTipsInfo } from '../../entity/home/home_tips_entities';
import { BaseApi } from '../base_api';

export class HomeAllTipsApi extends BaseApi<HomeAllTipsInfo> {
  override readonly entity = HomeAllTipsInfo;
  override apiMethod() {
    return 'home/queryAllTips';
  }
}

export class CheckCallingApi extends BaseApi<CallingEntity> {
  override readonly entity = CallingEntity;
  override apiMethod() {
    return 'home/queryTips/5';
  }
}
