import { LogUtil } from '@/platform/log_util';

import type { WorkerTypeEntity } from '../../entity/assistant/worker_type_entities';
import type { WorkContent } from './smart_im_entity';

const idsOf = ({ items }: WorkerTypeEntity) => (items ?? []).flatMap(it => it.id ?? []);

/** The ticked items in the sheet of work contents. An intention sheet has one worker type, so all are of one type. */
export class WorkSelection {
  /** Null if nothing is ticked. */
  selectedWorkContents: WorkContent | null = null;

  isWorkContentSelected(workerType: number, itemId: number) {
    return !!this.tickedOf(workerType)?.includes(itemId);
  }

  isAllSelected(type: WorkerTypeEntity) {
    return this.tickedOf(type.workerType ?? 0)?.length === idsOf(type).length;
  }

  tapWorkerContent(workerType: number, itemId: number) {
    const before = this.tickedOf(workerType) ?? [];
    const itemIds = before.includes(itemId) ? before.filter(it => it !== itemId) : [...before, itemId];
    this.selectedWorkContents = itemIds.length ? { workerType, itemIds } : null;
  }

  /** Ticks all items of this type. If they are ticked already, unticks them. */
  selectAllWorkOfWorkType(type: WorkerTypeEntity) {
    this.selectedWorkContents = this.isAllSelected(type)
      ? null
      : { workerType: type.workerType ?? 0, itemIds: idsOf(type) };
    LogUtil.v(`全选 -- ${JSON.stringify(this.selectedWorkContents)}`);
  }

  private tickedOf(workerType: number) {
    const ticked = this.selectedWorkContents;
    return ticked?.workerType === workerType ? ticked.itemIds : null;
  }
}
