import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';

import { BpProgressDetailApi } from '../../../api/progress/online_watcher_api';
import type { OLWatcherProgressDetailEntity } from '../../../entity/progress/ol_watcher_progress_detail_entity';
import { ListScroller } from '../list_scroller';

/** Milliseconds to wait for the layout of the cards before the list scrolls. */
const REVEAL_DELAY = 64;
const REVEAL_TIME = 500;

/** The detailed report of one stage. */
export class DetailPageViewVM extends SingleViewStateModel<OLWatcherProgressDetailEntity> {
  readonly scrollController = new ListScroller();
  /** Index of the item that may play its video; no other item has a player. */
  playIndex = -1;

  constructor(
    readonly id: number | null,
    private readonly takeItemToReveal: () => number | null,
  ) {
    super();
  }

  get items() {
    return this.data?.items ?? [];
  }

  /** A failure counts as an empty report. */
  protected override async loadData() {
    return (await this.ask(new BpProgressDetailApi(), { id: this.id }, { quiet: true })).result;
  }

  protected override onCompleted() {
    const item = this.takeItemToReveal();
    if (item === null || item >= this.items.length) return;
    const timer = setTimeout(() => void this.scrollController.reveal(item, REVEAL_TIME), REVEAL_DELAY);
    this.addStop(() => clearTimeout(timer));
  }

  tapIndex(index: number) {
    this.playIndex = index;
    this.notifyListeners({ refreshVM: false });
  }

  override dispose() {
    this.scrollController.dispose();
    super.dispose();
  }
}
