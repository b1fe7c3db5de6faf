import type { ListVideo } from '../cases/design_video_entity';
import { CollectionEntity } from '../favorites/collection_entity';

/** What the page of a video offers besides the video. */
export interface VideoExtraService {
  /** The products that are linked to it. */
  relatedGoodsService: boolean;
  /** The author's picture, which leads to the author's page. */
  designerService: boolean;
  /** The comments come out by themselves. */
  commentService: boolean;
  /** Likes, collections and views. */
  viewService: boolean;
}

export const NO_SERVICE: VideoExtraService = {
  relatedGoodsService: false,
  designerService: false,
  commentService: false,
  viewService: false,
};

interface Options {
  extraService: VideoExtraService;
  /** -1 for a video that the platform does not know. */
  videoId: number;
  videoUrl: string;
  thumbnailImg: string;
  videoName: string;
  videoDescribe: string;
  commentNum: number;
  /** The page it was opened from, for the analytics. */
  fromPage: string;
  designerAvatar?: string | null;
  braskId?: number | null;
  typeName?: string | null;
  collectionCount?: number | null;
  isCollection?: boolean | null;
  isLike?: boolean | null;
  likeCount?: number | null;
  shareLinks?: string | null;
}

/** One video of the full-screen pager. Its counters are those that the opener knows. */
export interface VideoEntity extends Options {}

export class VideoEntity {
  constructor(options: Options) {
    Object.assign(this, options);
  }

  /** A short video out of a list of cases. */
  static ofCase(it: ListVideo, fromPage: string) {
    return new VideoEntity({
      extraService: {
        relatedGoodsService: true,
        designerService: true,
        commentService: false,
        viewService: true,
      },
      videoId: it.id ?? -1,
      videoUrl: it.videoUrl ?? '',
      thumbnailImg: it.imageUrl ?? '',
      videoName: it.name ?? '',
      videoDescribe: it.name ?? '',
      commentNum: it.commentCount ?? 0,
      fromPage,
      designerAvatar: it.authorAvatar ?? '',
      braskId: it.braskId,
      typeName: it.typeName,
      collectionCount: it.collectionCount ?? 0,
      isCollection: it.isCollection,
      isLike: it.isLike,
      likeCount: it.likeCount ?? 0,
      shareLinks: it.shareLinks,
    });
  }

  /** A video that only plays. */
  static singleVideo(videoUrl: string) {
    return new VideoEntity({
      extraService: NO_SERVICE,
      videoId: -1,
      videoUrl,
      thumbnailImg: '',
      videoName: '',
      videoDescribe: '',
      commentNum: -1,
      fromPage: '',
      designerAvatar: '',
      braskId: -1,
      collectionCount: -1,
      likeCount: -1,
      shareLinks: '',
    });
  }

  /** What likes, collections and views of it are counted for. */
  get collectionEntity() {
    const { braskId: authorId, videoId: relationId } = this;
    return CollectionEntity.fromJson({ authorId, bizType: 0, relationId, subBizType: 0 });
  }
}

export enum OutVideoDataReply {
  Success = 'OutVideoDataReply.Success',
  NoMoreData = 'OutVideoDataReply.NoMoreData',
}

export class OutVideoDataWrapper {
  constructor(
    readonly list: VideoEntity[],
    readonly reply = OutVideoDataReply.Success,
  ) {}

  static notMoreData = () => new OutVideoDataWrapper([], OutVideoDataReply.NoMoreData);
}

/** Where the pager gets further videos from; `F` is what the source itself lists. */
export interface VideoGenerator<F = never> {
  /** Throws when the page has not come. */
  loadMoreVideo(lastId: number, page: number): Promise<OutVideoDataWrapper>;
  transformCommonVideoList(list: F[], options: { fromPage: string }): VideoEntity[];
}

/** What "/commonVideoListPage" is opened with. */
export interface VideoListPageArgs {
  /** Lies inside of the list. */
  startIndex: number;
  /** None for a list that does not grow. */
  videoGenerator: VideoGenerator | null;
  /** Never empty. */
  videoList: VideoEntity[];
  pageSize?: number;
}
