import { HttpMethod } from '@/wexa_http/options';

import { SendStoreEntity } from '../entity/live/send_store_entity';
import { BaseApi } from './base_api';

interface Page {
  relationId: number;
  page: number;
}

/** The shop of the live room `relationId`. */
export class SendStoreApi extends BaseApi<SendStoreEntity, Page> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'products/publicRooms/page';
  }
  override onExtractResult(data: unknown) {
    return SendStoreEntity.fromJson(data);
  }
}

/** The shop of the replay `relationId`. */
export class LiveReplaySendStoreApi extends BaseApi<SendStoreEntity, Page & { relationType: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'products/relation/page';
  }
  override onExtractResult(data: unknown) {
    return SendStoreEntity.fromJson(data);
  }
}
