import type { Json } from '@/vesk_base/entity/record';
import { HttpMethod } from '@/wexa_http/options';

import { Global } from '../../config/global';
import { DesignerApplyEntity, DesignerApplyStatusEntity } from '../../entity/settle/designer_apply_entities';
import { BaseApi } from '../base_api';

export class DesignerApplyStatusApi extends BaseApi<DesignerApplyStatusEntity> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'designerApply/getStatus';
  }
  override onExtractResult(data: unknown) {
    return DesignerApplyStatusEntity.fromJson(data);
  }
}

/** Answers an application that is ready to be edited and sent back: with a phone number and a list of directions. */
export class DesignerApplyDetailApi extends BaseApi<DesignerApplyEntity, { id: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod({ id }: { id: number }) {
    return `designerApply/info/${id}`;
  }
  override onExtractResult(data: unknown) {
    const application = DesignerApplyEntity.fromJson(data);
    application.phone ??= Global.getLocalUserAccount()?.phone ?? '';
    application.designDirectionList ??= [];
    return application;
  }
}

/** Takes a whole application. */
export class DesignerApplyApi extends BaseApi<
  DesignerApplyStatusEntity,
  Required<Json<DesignerApplyEntity>>
> {
  override apiMethod() {
    return 'designerApply/apply';
  }
  override onExtractResult(data: unknown) {
    return DesignerApplyStatusEntity.fromJson(data);
  }
}
