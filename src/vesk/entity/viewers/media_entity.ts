export enum MediaType {
  Image = 'MediaType.Image',
  Video = 'MediaType.Video',
}

/** A picture or a video in the media viewer. */
interface MediaEntity {
  mediaType: MediaType;
  /** The caption; may be empty. */
  desc: string;
  url: string;
}

export interface MediaViewerPageArgs {
  /** A valid index of `mediaList`. */
  startIndex: number;
  mediaList: MediaEntity[];
}
