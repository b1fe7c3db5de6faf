import { ValueNotifier } from '@/platform/emitter';
import { joinPages } from '@/vesk_base/utils/join_pages';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { goodsOfCase } from '@/vesk_webview/api/relation_api';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';
import type { HttpData } from '@/wexa_http/http_data';

import {
  CommentApi,
  SetShortVideoViewCountApi,
  VideoMerchandiseApi,
} from '../../api/videos/short_video_apis';
import {
  OutVideoDataReply,
  type VideoEntity,
  type VideoListPageArgs,
} from '../../entity/videos/video_entity';
import { LoginSuccessEvent } from '../../event/login/session_events';
import { CaseMarks } from '../cases/case_marks';

export enum LoadModeVideoStatus {
  Idle = 'LoadModeVideoStatus.Idle',
  Loading = 'LoadModeVideoStatus.Loading',
  NoMoreData = 'LoadModeVideoStatus.NoMoreData',
}

const { Idle, Loading, NoMoreData } = LoadModeVideoStatus;

/** More videos are loaded when fewer than this many are left. */
const RESERVE = 5;
/** Milliseconds after which a video counts as viewed. */
const WATCHED_AFTER = 3000;
/** Milliseconds between two attempts to load more while the last video shows. */
const RETRY_PAUSE = 5000;
const QUIET = { quiet: true };
/** Toasts over a video: in the middle, above its texts, and grey, so that they are visible on a black picture. */
const OVER_A_VIDEO = { isInMiddle: true, backgroundColor: '#4A4A4AE6' };

/** The videos of the full-screen player. A reply is written to the video that it belongs to, even after a swipe. */
export class VideoListPageVM extends ViewStateModel {
  videoList: VideoEntity[];
  loadStatus = Idle;
  readonly currentIndexNotifier: ValueNotifier<number>;
  /** Whether the current video is rotated to landscape. */
  isTurned = false;

  /** Number of the next page to load. */
  private page: number;
  private readonly marks = new Map<number, CaseMarks>();
  private countedIndex = -1;
  private countTimer?: ReturnType<typeof setTimeout>;
  private retryTimer?: ReturnType<typeof setTimeout>;

  constructor(private readonly args: VideoListPageArgs) {
    super();
    this.videoList = [...args.videoList];
    this.currentIndexNotifier = new ValueNotifier(args.startIndex);
    this.page = Math.floor(this.videoList.length / (args.pageSize ?? 10)) + 1;
  }

  get currentIndex() {
    return this.currentIndexNotifier.value;
  }

  private get isOnLast() {
    return this.currentIndex === this.videoList.length - 1;
  }

  private get currentVideo() {
    return this.videoList[this.currentIndex];
  }

  async initData() {
    this.on(FreshCommentCountEvent, event => {
      const video =
        event.caseId === null ? this.currentVideo : this.videoList.find(it => it.videoId === event.caseId);
      if (video) this.marksOf(video).hear(event);
    });
    this.on(LoginSuccessEvent, () => {
      const video = this.currentVideo;
      if (video?.extraService.viewService) return this.marksOf(video).fetchStatus();
    });
    if (this.currentIndex > 0 && this.isOnLast) await this.preFetchVideoData();
  }

  async pageChange(index: number) {
    this.currentIndexNotifier.value = index;
    if (this.videoList.length - index < RESERVE) await this.preFetchVideoData();
  }

  setTurned(isTurned: boolean) {
    if (isTurned === this.isTurned) return;
    this.isTurned = isTurned;
    this.notifyListeners();
  }

  /** The likes, collections and counters of a video. They are kept when its page is unmounted. */
  marksOf(video: VideoEntity): CaseMarks {
    let marks = this.marks.get(video.videoId);
    if (!marks) {
      const known = { ...video, commentCount: video.commentNum };
      const show = () => this.notifyListeners({ refreshVM: false });
      marks = new CaseMarks(video.collectionEntity, show, known, OVER_A_VIDEO);
      this.marks.set(video.videoId, marks);
    }
    return marks;
  }

  /** Called repeatedly while the current video plays, but counts only one view for each visit. */
  prepareCountVideo() {
    if (this.countedIndex === this.currentIndex) return;
    this.countedIndex = this.currentIndex;
    clearTimeout(this.countTimer);
    this.countTimer = setTimeout(() => {
      const videoId = this.currentVideo?.videoId ?? -1;
      if (videoId !== -1) void this.ask(new SetShortVideoViewCountApi(), { videoId }, QUIET);
    }, WATCHED_AFTER);
  }

  async fetchCommentCount(video: VideoEntity) {
    const counters = resultOf(await this.ask(new CommentApi(), { caseId: video.videoId }, QUIET));
    if (counters) this.marksOf(video).update({ commentCount: counters.commentCount ?? 0 });
  }

  async checkVideoMerchandise({ videoId }: VideoEntity) {
    return resultOf(await this.ask(new VideoMerchandiseApi(), goodsOfCase(videoId), QUIET))?.list ?? [];
  }

  override dispose() {
    clearTimeout(this.countTimer);
    clearTimeout(this.retryTimer);
    this.currentIndexNotifier.dispose();
    super.dispose();
  }

  private async preFetchVideoData() {
    const source = this.args.videoGenerator;
    if (!source || this.loadStatus !== Idle) return;
    clearTimeout(this.retryTimer);
    this.loadStatus = Loading;
    let mayHaveMore = true;
    try {
      const { list, reply } = await source.loadMoreVideo(this.videoList.at(-1)?.videoId ?? 0, this.page);
      this.loadStatus = reply === OutVideoDataReply.Success ? Idle : NoMoreData;
      if (this.loadStatus === Idle) this.addVideoData(list);
      mayHaveMore = list.length > 0;
    } catch (error) {
      this.logFailure('VideoListPageVM loadMoreVideo', error);
      this.loadStatus = Idle;
    }
    // A swipe to the next video loads more. On the last one, after a failure or a page of known videos, a timer does.
    if (mayHaveMore && this.isOnLast && !this.disposed)
      this.retryTimer = setTimeout(() => void this.preFetchVideoData(), RETRY_PAUSE);
    this.notifyListeners();
  }

  /**
   * Appends the videos that the list lacks. The page may overlap with the list: the first page number is estimated from
   * the list's length, and is too low if the list leaves out removed videos.
   */
  private addVideoData(list: VideoEntity[]) {
    this.page++;
    this.videoList = joinPages(this.videoList, list, it => it.videoId);
  }
}

/** Returns the result. Shows a failure as a plain toast, without the icon that errors have on other pages. */
function resultOf<T>({ success, cancel, message, result }: HttpData<T>) {
  if (!success && !cancel) ToastUtil.show(message);
  return result;
}
