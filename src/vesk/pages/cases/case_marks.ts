import { ask } from '@/vesk_base/api/ask';
import { type ToastOptions, ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';

import { ViewPostApi } from '../../api/cases/case_apis';
import { CollectionAndLikeCountApi } from '../../api/videos/short_video_apis';
import type { CollectionEntity } from '../../entity/favorites/collection_entity';
import { type CaseMark, readCaseMarks, setCaseMark } from '../../utils/case_mark';

/** The numbers of a case, and what the signed-in user has done with it. */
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

/** What the user sets, with its number. */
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
 * Reads and changes the marks of one case, panorama or video. A like that is on its way when the page closes is
 * still announced, so that the lists below show it.
 */
export class CaseMarks {
  private known = { ...NONE };
  /** What the user has pressed, until the server has answered. */
  private readonly wishes = new Map<CaseMark, boolean>();

  // The server only toggles. A reading that crossed a toggle would be counted twice or not at all, so they take turns.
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

  /** What the user sees: her own press shows at once, and turns back if the server refuses. */
  get values(): Marks {
    return [...this.wishes].reduce((marks, wish) => withMark(marks, ...wish), this.known);
  }

  get caseId() {
    return this.target.relationId ?? -1;
  }

  /** What is absent stays as it is. */
  update(known: Known) {
    this.store(known);
    this.onChange();
  }

  /** Takes over what has happened to this case on any page. True when the news was about it. */
  hear(event: FreshCommentCountEvent): boolean {
    const isOwn = event.caseId === null || event.caseId === this.caseId;
    if (isOwn) this.update(event);
    return isOwn;
  }

  /** True when they have come, as with the counters. */
  fetchStatus() {
    return this.read(() => readCaseMarks(this.caseId));
  }

  fetchCounts() {
    return this.read(async () => {
      const { result } = await ask(new CollectionAndLikeCountApi(), { caseId: String(this.caseId) }, QUIET);
      // The reply to the own view has the newer number of views.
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

  /** Answers whether the mark has changed. Until then further presses do nothing. */
  private async toggle(mark: CaseMark): Promise<boolean> {
    if (this.wishes.has(mark)) return false;
    const wish = !this.known[mark];
    this.wishes.set(mark, wish);
    this.onChange();
    const sending = Promise.all([this.toggles, this.readings]).then(async () => {
      // A reading that was still on its way may have told that it is so already.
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
