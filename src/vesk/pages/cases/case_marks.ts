import { ask } from '@/vesk_base/api/ask';
import { type ToastOptions, ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';

import { ViewPostApi } from '../../api/cases/case_apis';
import { CollectionAndLikeCountApi } from '../../api/videos/short_video_apis';
import type { CollectionEntity } from '../../entity/favorites/collection_entity';
import { type CaseMark, readCaseMarks, setCaseMark } from '../../utils/case_mark';

/** The counters of a case, and whether the signed-in user has liked or collected it. */
interface Marks {
  isLike: boolean;
  likeCount: number;
  isCollection: boolean;
  collectionCount: number;
  commentCount: number;
  viewCount: number;
}

const NONE: Marks = {
  isLike: false,
  likeCount: 0,
  isCollection: false,
  collectionCount: 0,
  commentCount: 0,
  viewCount: 0,
};

type Known = { [K in keyof Marks]?: Marks[K] | null };

/** The counter that belongs to each mark. */
const NUMBERS = { isLike: 'likeCount', isCollection: 'collectionCount' } as const satisfies Record<
  CaseMark,
  string
>;

const withMark = (marks: Marks, mark: CaseMark, isSet: boolean): Marks => {
  const number = NUMBERS[mark];
  return { ...marks, [mark]: isSet, [number]: marks[number] + Number(isSet) - Number(marks[mark]) };
};

const QUIET = { quiet: true };

/**
 * Reads and changes the marks of one case, panorama or video. A like that is still being sent when its page closes is
 * announced on the event bus all the same, so that the lists below show it.
 */
export class CaseMarks {
  private known = { ...NONE };
  /** Likes and favourites that the user has toggled, with their new state, until the server has replied. */
  private readonly wishes = new Map<CaseMark, boolean>();

  // Toggles and reads wait for each other: in a race, the counter would include a like twice or not at all.
  private toggles = Promise.resolve();
  private readings: Promise<unknown> = Promise.resolve();

  constructor(
    readonly target: CollectionEntity,
    private readonly onChange: () => void,
    known: Known = {},
    private readonly toast: ToastOptions = {},
  ) {
    this.store(known);
  }

  /** The values to show: the user's own toggles apply optimistically, and roll back if the server refuses. */
  get values(): Marks {
    return [...this.wishes].reduce((marks, wish) => withMark(marks, ...wish), this.known);
  }

  get caseId() {
    return this.target.relationId ?? -1;
  }

  /** Stores new values. Fields that are null or missing keep their old ones. */
  update(known: Known) {
    this.store(known);
    this.onChange();
  }

  /** Applies a change that was made on any page. Returns true if it concerns this case. */
  hear(event: FreshCommentCountEvent): boolean {
    const isOwn = event.caseId === null || event.caseId === this.caseId;
    if (isOwn) this.update(event);
    return isOwn;
  }

  /** Loads whether the user has liked or collected the case. Returns whether that has worked, as does `fetchCounts`. */
  fetchStatus() {
    return this.read(() => readCaseMarks(this.caseId));
  }

  fetchCounts() {
    return this.read(async () => {
      const { result } = await ask(new CollectionAndLikeCountApi(), { caseId: String(this.caseId) }, QUIET);
      // Ignores this number of views: the one that `countView` returns is newer.
      return { result: result && { ...result, viewCount: null } };
    });
  }

  async countView() {
    const { result } = await ask(new ViewPostApi(), this.target.toJson(), QUIET);
    if (result) this.update({ viewCount: result.viewCount });
  }

  async toggleLike() {
    if ((await this.toggle('isLike')) && !this.known.isLike)
      ToastUtil.showPositiveToast('点赞已取消', this.toast);
  }

  async toggleCollection() {
    if (await this.toggle('isCollection'))
      ToastUtil.showPositiveToast(this.known.isCollection ? '收藏成功' : '收藏已取消', this.toast);
  }

  private store(known: Known) {
    for (const name of Object.keys(NONE) as (keyof Marks)[])
      Object.assign(this.known, { [name]: known[name] ?? this.known[name] });
  }

  private read(call: () => Promise<{ result: Known | null }>): Promise<boolean> {
    const reading = this.toggles.then(call).then(({ result }) => {
      if (result) this.update(result);
      return !!result;
    });
    this.readings = Promise.all([this.readings, reading]);
    return reading;
  }

  /** Toggles a like or favourite, and returns whether it has changed. Ignores presses until the server has replied. */
  private async toggle(mark: CaseMark): Promise<boolean> {
    if (this.wishes.has(mark)) return false;
    const wish = !this.known[mark];
    this.wishes.set(mark, wish);
    this.onChange();
    const sending = Promise.all([this.toggles, this.readings]).then(async () => {
      // Sends nothing if a read that has just finished shows the wanted state already.
      const isNew = this.known[mark] !== wish && (await setCaseMark(mark, this.target, wish)).success;
      if (isNew) this.known = withMark(this.known, mark, wish);
      this.wishes.delete(mark);
      this.onChange();
      return isNew;
    });
    this.toggles = sending.then(() => {});
    const isNew = await sending;
    const news = { ...this.known, commentCount: null, caseId: this.caseId };
    if (isNew) VeskApplication.eventBus.fire(new FreshCommentCountEvent(news));
    return isNew;
  }
}
