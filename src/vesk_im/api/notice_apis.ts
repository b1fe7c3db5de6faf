import { GrabOrderReqEntity } from '../entity/grab_order_entities';
import { BaseApi, GetApi } from './base_api';

/** The orders that the staff can still take, after the one with `startId`; 0 for the first. */
export class ServeGrabOrderListApi extends GetApi<
  GrabOrderReqEntity[],
  { startId: number; querySize: number; status: '' }
> {
  override readonly row = GrabOrderReqEntity;
  override apiMethod() {
    return 'grabOrder/listByQuery';
  }
}

export class GoGrabOrderApi extends BaseApi<unknown, { id: number }> {
  override readonly pathOnly = ['id'] as const;
  override apiMethod({ id }: { id: number }) {
    return `grabOrder/${id}`;
  }
}

/** Comments on a case, or replies to the comment `id`. */
export class SaveCommentApi extends BaseApi<unknown, { caseId: number; content: string; id?: number }> {
  override apiMethod() {
    return 'caseComment/save';
  }
}
