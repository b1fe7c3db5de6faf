import { LogUtil } from '@/platform/log_util';

import type { WorkerTypeEntity } from '../../entity/assistant/worker_type_entities';
import type { WorkContent } from './smart_im_entity';

const idsOf = ({ items }: WorkerTypeEntity) => (items ?? []).flatMap(it => it.id ?? []);

/** The ticked items in the sheet of work contents. */
export class WorkSelection {
  readonly selectedWorkContents: WorkContent = new Map();

  isWorkContentSelected(workerType: number, itemId: number) {
    return !!this.selectedWorkContents.get(workerType)?.includes(itemId);
  }

  isAllSelected(type: WorkerTypeEntity) {
    return this.selectedWorkContents.get(type.workerType ?? 0)?.length === idsOf(type).length;
  }

  tapWorkerContent(workerType: number, itemId: number) {
    const before = this.selectedWorkContents.get(workerType) ?? [];
    const ids = before.includes(itemId) ? before.filter(it => it !== itemId) : [...before, itemId];
    if (ids.length) this.selectedWorkContents.set(workerType, ids);
    else this.selectedWorkContents.delete(workerType);
  }

  /** Ticks all items of this type and unticks those of other types. If all are ticked already, unticks everything. */
  selectAllWorkOfWorkType(type: WorkerTypeEntity) {
    const wasSelected = this.isAllSelected(type);
    this.selectedWorkContents.clear();
    if (!wasSelected) this.selectedWorkContents.set(type.workerType ?? 0, idsOf(type));
    LogUtil.v(`全选 -- ${JSON.stringify([...this.selectedWorkContents])}`);
  }
}
