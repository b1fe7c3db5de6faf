import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { CollectionPostApi } from '../api/cases/collection_post_api';
import type { CollectionEntity } from '../entity/favorites/collection_entity';

export class LikeSaveManager {
  /** Collects or gives up what a list shows; false when the server refuses, of which the user reads. */
  static async updateCollectionApi(target: CollectionEntity): Promise<boolean> {
    const { success, message } = await new CollectionPostApi().start(target.toJson());
    if (!success) ToastUtil.showNegativeToast(message);
    return success;
  }
}
