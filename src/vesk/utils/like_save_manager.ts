import { ToastUtil } from '@/vesk_base/utils/toast_util';

import type { CollectionEntity } from '../entity/favorites/collection_entity';
import { setCaseMark } from './case_mark';

export class LikeSaveManager {
  /** Adds an item to the favourites or removes it. After a failure, shows the error and returns false. */
  static async updateCollectionApi(target: CollectionEntity, isCollected: boolean): Promise<boolean> {
    const { success, message } = await setCaseMark('isCollection', target, isCollected);
    if (!success) ToastUtil.showNegativeToast(message);
    return success;
  }
}
