import { ToastUtil } from '@/vesk_base/utils/toast_util';

import type { CollectionEntity } from '../entity/favorites/collection_entity';
import { setCaseMark } from './case_mark';

export class LikeSaveManager {
  /** Collects or gives up what a list shows; false when the server refuses, of which the user reads. */
  static async updateCollectionApi(target: CollectionEntity, isCollected: boolean): Promise<boolean> {
    const { success, message } = await setCaseMark('isCollection', target, isCollected);
    if (!success) ToastUtil.showNegativeToast(message);
    return success;
  }
}
