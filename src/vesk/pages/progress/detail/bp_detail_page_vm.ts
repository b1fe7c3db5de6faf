import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import type { Types } from '../../../entity/progress/online_watcher_progress_entity';
import type { BuildProgressDetailPageArgs } from '../routes';

/** Stands for the id of the chat group if the user only watches another user's site. */
export const GUEST = '-1';

export function generateTitle(index: number, types: Types[]) {
  const { name, items } = types[index] ?? {};
  const count = items?.length ? ` (${items.filter(it => it.finish).length}/${items.length})` : '';
  return `${index + 1} ${name ?? ''}${count}`;
}

/** The state that the pager of the stages shares with its pages. */
export class BpDetailPageVM extends ViewStateModel {
  subtitle: string;
  private subPageViewAnimateIndex: number;

  constructor(private readonly args: BuildProgressDetailPageArgs) {
    super();
    this.subtitle = generateTitle(args.index, args.types);
    this.subPageViewAnimateIndex = args.subIndex;
  }

  updateSubtitle(index: number) {
    this.subtitle = generateTitle(index, this.args.types);
    this.notifyListeners({ refreshVM: false });
  }

  /** Returns the item to which a stage has to scroll. Only the stage that was opened first gets one, and only once. */
  takeItemToReveal(stage: number): number | null {
    const item = this.subPageViewAnimateIndex;
    if (stage !== this.args.index || item <= 0) return null;
    this.subPageViewAnimateIndex = -1;
    return item;
  }
}
