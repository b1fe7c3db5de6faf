import { DateUtil } from '@/vesk_base/utils/date_util';
import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';

import { OnlineWatcherApi } from '../../api/progress/online_watcher_api';
import type {
  OnlineWatcherProgressEntity,
  Types,
} from '../../entity/progress/online_watcher_progress_entity';
import { ListScroller } from './list_scroller';
import type { BuildProgressPageArgs } from './routes';

/** Milliseconds. The first jump waits until the cards have replaced the busy view. */
const FIRST_JUMP_DELAY = 512;
const TO_NEIGHBOUR = 500;
const PER_STAGE = 128;
const TABS_FOLLOW = 300;
const TO_TAPPED_TAB = 500;

/** A card whose top is nearer than this to that of the list is the one on screen. */
const NEAR = 20;

/** The progress report of one service; it keeps the strip of tabs and the list of cards in step. */
export class BuildProgressPageVM extends SingleViewStateModel<OnlineWatcherProgressEntity> {
  readonly cardListController = new ListScroller();
  readonly tabListController = new ListScroller({ horizontal: true });

  /** The selected tab, and the card that plays its film when the list rests. */
  currentIndex = 0;
  /** The card whose film is to play; all others keep still, and all do while the list moves. */
  playIndex = -1;

  /** While a jump moves the cards, the selection waits for them at its end. */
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
      // The last scroll events of a jump arrive after its end, so it counts until the list rests.
      this.isTapScrolling = false;
      // The user may have tapped a film just before.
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

  /** For who comes back to the app, perhaps days later. The cards stay where they are, also without a network. */
  async lookAgain() {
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

  /** With `simulateScroll` the tabs follow the cards as they pass. A new jump ends the one before. */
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

  /** A wheel or a fling leaps over the top of a card, so the whole way since the last event counts. */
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
