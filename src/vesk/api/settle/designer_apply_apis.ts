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

/** Answers an application that is ready to be edited and sent back: with a phone number and a list of directions. */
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

/** Takes a whole application. */
export class DesignerApplyApi extends BaseApi<
  DesignerApplyStatusEntity,
  Required<Json<DesignerApplyEntity>>
> {
  override readonly entity = DesignerApplyStatusEntity;
  override apiMethod() {
    return 'designerApply/apply';
  }
}
