import { SendStoreEntity } from '../entity/live/send_store_entity';
import { GetApi } from './base_api';

interface Page {
  relationId: number;
  page: number;
}

/** The shop of the live room `relationId`. */
export class SendStoreApi extends GetApi<SendStoreEntity, Page> {
  override readonly entity = SendStoreEntity;
  override apiMethod() {
    return 'products/publicRooms/page';
  }
}

/** The shop of the replay `relationId`. */
export class LiveReplaySendStoreApi extends GetApi<SendStoreEntity, Page & { relationType: number }> {
  override readonly entity = SendStoreEntity;
  override apiMethod() {
    return 'products/relation/page';
  }
}
