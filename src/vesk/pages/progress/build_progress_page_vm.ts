import { DateUtil } from '@/vesk_base/utils/date_util';
import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';

import { OnlineWatcherApi } from '../../api/progress/online_watcher_api';
import type {
  OnlineWatcherProgressEntity,
  Types,
} from '../../entity/progress/online_watcher_progress_entity';
import { ListScroller } from './list_scroller';
import type { BuildProgressPageArgs } from './routes';

/** Times in milliseconds. Before the page scrolls to the requested stage, the cards must replace the loading view. */
const FIRST_JUMP_DELAY = 512;
const TO_NEIGHBOUR = 500;
const PER_STAGE = 128;
const TABS_FOLLOW = 300;
const TO_TAPPED_TAB = 500;

/** A card becomes the current one when its top is this close to the top of the list. */
const NEAR = 20;

/** Loads the progress report of a service, and keeps its tabs and its list of cards in sync. */
export class BuildProgressPageVM extends SingleViewStateModel<OnlineWatcherProgressEntity> {
  readonly cardListController = new ListScroller();
  readonly tabListController = new ListScroller({ horizontal: true });

  /** The selected tab, and the card that plays its video when scrolling has ended. */
  currentIndex = 0;
  /** The only card whose video may play; -1 while the list scrolls. */
  playIndex = -1;

  /** True while the list scrolls to a tapped tab: the cards that pass on the way must not change the selection. */
  private isTapScrolling = false;
  private jumps = 0;
  private firstJump?: ReturnType<typeof setTimeout>;

  constructor(readonly pageArgs: BuildProgressPageArgs) {
    super();
  }

  get stages() {
    return this.data?.types ?? [];
  }

  initListeners() {
    const list = this.cardListController;
    let last = 0;
    list.addListener(() => {
      const from = last;
      last = list.offset;
      if (from === last) return;
      this.claimPlayer(-1);
      if (!this.isTapScrolling) this.select(this.currentIndexOnScreen(from), TABS_FOLLOW);
    });
    list.ended.listen(() => {
      // Reset only when the list has stopped, since a jump's last scroll events arrive after its promise has resolved.
      this.isTapScrolling = false;
      // Do not stop a video that the user has just started on another card.
      if (this.playIndex < 0) this.claimPlayer(this.currentIndex);
    });
  }

  protected override loadData() {
    return this.load();
  }

  private async load(options?: { quiet: boolean }) {
    const { recordId } = this.pageArgs;
    const report = await this.answerOf(new OnlineWatcherApi(), { recordId }, options);
    return report?.types?.length ? report : null;
  }

  /** Reloads the report without moving the cards. After a failure, the old report stays. */
  async refreshQuietly() {
    const report = await this.load({ quiet: true }).catch(() => null);
    if (!report) return;
    this.data = report;
    this.setIdle();
  }

  protected override onCompleted() {
    const index = this.stages.findIndex(it => it.id !== null && it.id === this.pageArgs.stageId);
    if (index > 0)
      this.firstJump = setTimeout(
        () => void this.jumpToItem(index, { simulateScroll: true }),
        FIRST_JUMP_DELAY,
      );
  }

  tapTab(index: number) {
    clearTimeout(this.firstJump);
    if (index === this.currentIndex) return void this.tabListController.reveal(index, TO_TAPPED_TAB);
    void this.jumpToItem(index);
    this.select(index, TO_TAPPED_TAB);
  }

  claimPlayer(index: number) {
    if (index === this.playIndex) return;
    this.playIndex = index;
    this.notifyListeners({ refreshVM: false });
  }

  getBuildDate({ startDate, finishDate }: Types) {
    if (!startDate) return '-';
    return [startDate, finishDate || startDate]
      .map(it => DateUtil.formatDateMs(it, { format: 'M/d' }))
      .join('-');
  }

  override dispose() {
    clearTimeout(this.firstJump);
    this.jumps++;
    this.cardListController.dispose();
    this.tabListController.dispose();
    super.dispose();
  }

  /** Scrolls to a card, and cancels an earlier call. With `simulateScroll`, the cards that pass select their tabs. */
  private async jumpToItem(index: number, { simulateScroll = false } = {}) {
    const jump = ++this.jumps;
    this.claimPlayer(-1);
    const distance = Math.abs(index - this.nearestIndex());
    this.isTapScrolling = !simulateScroll;
    const hasArrived = await this.cardListController.reveal(
      index,
      distance > 1 ? distance * PER_STAGE : TO_NEIGHBOUR,
    );
    if (jump !== this.jumps) return;
    this.isTapScrolling = hasArrived;
    this.select(hasArrived ? index : this.nearestIndex(), TABS_FOLLOW);
  }

  private select(index: number, milliseconds: number) {
    if (index === this.currentIndex) return;
    this.currentIndex = index;
    void this.tabListController.reveal(index, milliseconds);
    this.notifyListeners({ refreshVM: false });
  }

  /** The card at the top. Checks the whole distance since the last scroll event: a wheel or fling can skip cards. */
  private currentIndexOnScreen(from: number) {
    const list = this.cardListController;
    const last = this.stages.length - 1;
    if (list.offset < 1) return 0;
    if (list.offset > list.maxOffset - 1) return last;
    const [low, high] = [Math.min(from, list.offset) - NEAR, Math.max(from, list.offset) + NEAR];
    const isPassed = (index: number) =>
      index < last && list.offsetOf(index) > low && list.offsetOf(index) < high;
    return this.nearestIndex(isPassed);
  }

  private nearestIndex(accepts: (index: number) => boolean = () => true) {
    const list = this.cardListController;
    const gap = (index: number) => Math.abs(list.offsetOf(index) - list.offset);
    return [...this.stages.keys()].filter(accepts).sort((a, b) => gap(a) - gap(b))[0] ?? this.currentIndex;
  }
}
