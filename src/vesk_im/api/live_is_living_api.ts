/*
 * Puts the room's id into the path, so 5 requests live/5, and reads a reply with a single boolean
 * field.
 */
import { bool, record } from '@/vesk_base/entity/record';
import { GetApi } from './base_api';

class IsLivingResEntity extends record({ living: bool }) {}

/** Whether the live room `id` is open. */
export class LiveIsLivingApi extends GetApi<IsLivingResEntity, { id?: number | null }> {
  override readonly pathOnly = ['id'];
  override readonly entity = IsLivingResEntity;
  override apiMethod({ id }: { id?: number | null }) {
    return `live/${id}`;
  }
}
