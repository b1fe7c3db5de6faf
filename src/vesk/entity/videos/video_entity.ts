import type { ListVideo } from '../cases/design_video_entity';
import { CollectionEntity } from '../favorites/collection_entity';

/** The optional features on the page of a video. */
export interface VideoExtraService {
  /** The linked products. */
  relatedGoodsService: boolean;
  /** The author's picture, which opens the author's page. */
  designerService: boolean;
  /** The comments open by themselves. */
  commentService: boolean;
  /** Likes, favourites and views. */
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
  /** -1 for a video without a record on the server. */
  videoId: number;
  videoUrl: string;
  thumbnailImg: string;
  videoName: string;
  videoDescribe: string;
  commentNum: number;
  /** The page that has opened the video, for analytics. */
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

/** A video in the full-screen pager. Its counters are those that the opening page knows and may be stale. */
export interface VideoEntity extends Options {}

export class VideoEntity {
  constructor(options: Options) {
    Object.assign(this, options);
  }

  /** A short video from a list of cases. */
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

  /** A video without any other features. */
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

  /** The target for likes, favourites and views. */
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

/** The source of further videos for the pager; `F` is the type of the source's own list. */
export interface VideoGenerator<F = never> {
  /** Throws if loading fails. */
  loadMoreVideo(lastId: number, page: number): Promise<OutVideoDataWrapper>;
  transformCommonVideoList(list: F[], options: { fromPage: string }): VideoEntity[];
}

/** The argument of "/commonVideoListPage". */
export interface VideoListPageArgs {
  /** A valid index of `videoList`. */
  startIndex: number;
  /** Null for a list that cannot load more. */
  videoGenerator: VideoGenerator | null;
  /** Never empty. */
  videoList: VideoEntity[];
  pageSize?: number;
}
