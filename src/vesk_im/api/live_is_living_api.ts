import { bool, record } from '@/vesk_base/entity/record';
import { HttpMethod } from '@/wexa_http/options';
import { BaseApi } from './base_api';

class IsLivingResEntity extends record({ living: bool }) {}

/** Whether the live room `id` is on the air. */
export class LiveIsLivingApi extends BaseApi<IsLivingResEntity, { id?: number | null }> {
  override readonly httpMethod = HttpMethod.get;
  override readonly pathOnly = ['id'];
  override apiMethod({ id }: { id?: number | null }) {
    return `live/${id}`;
  }
  override onExtractResult(data: unknown) {
    return IsLivingResEntity.fromJson(data);
  }
}
