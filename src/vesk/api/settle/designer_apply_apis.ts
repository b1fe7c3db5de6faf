import type { Json } from '@/vesk_base/entity/record';
import { Global } from '../../config/global';
import { DesignerApplyEntity, DesignerApplyStatusEntity } from '../../entity/settle/designer_apply_entities';
import { BaseApi, GetApi } from '../base_api';

export class DesignerApplyStatusApi extends GetApi<DesignerApplyStatusEntity> {
  override readonly entity = DesignerApplyStatusEntity;
  override apiMethod() {
    return 'designerApply/getStatus';
  }
}

/** Returns an application whose `phone` and `designDirectionList` are never null, as the form needs. */
export class DesignerApplyDetailApi extends GetApi<DesignerApplyEntity, { id: number }> {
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

/** Expects a complete application. */
export class DesignerApplyApi extends BaseApi<
  DesignerApplyStatusEntity,
  Required<Json<DesignerApplyEntity>>
> {
  override readonly entity = DesignerApplyStatusEntity;
  override apiMethod() {
    return 'designerApply/apply';
  }
}
