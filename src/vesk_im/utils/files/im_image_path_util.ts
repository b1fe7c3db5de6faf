import { imContext } from '../../im_context';

/** The size in which to load a picture. */
export enum ThumbnailType {
  Thumbnail_LIST = 'ThumbnailType.Thumbnail_LIST',
  Thumbnail_Details = 'ThumbnailType.Thumbnail_Details',
  Thumbnail_Original = 'ThumbnailType.Thumbnail_Original',
  Thumbnail_View_Larger_Image = 'ThumbnailType.Thumbnail_View_Larger_Image',
}

/** The maximum width and height in pixels. */
const SIZES = {
  [ThumbnailType.Thumbnail_LIST]: 192,
  [ThumbnailType.Thumbnail_Details]: 720,
  [ThumbnailType.Thumbnail_View_Larger_Image]: 1920,
};

/** The URLs of pictures in chats. */
export class ImImagePathUtil {
  /** The platform's storage and the message service's storage need different query parameters for the size. */
  static getThumbnailUrl(type: ThumbnailType, url: string | null): string | null {
    if (!url) return null;
    if (type === ThumbnailType.Thumbnail_Original) return ImImagePathUtil.getOriginalImage(url);
    const size = SIZES[type];
    const { mediaHost } = imContext;
    const isStored = (mediaHost && url.includes(mediaHost)) || url.includes('.aliyuncs.com');
    return isStored
      ? `${url}?x-oss-process=image/resize,m_lfit,h_${size},w_${size}`
      : `${url}?imageView2/2/w/${size}/h/${size}`;
  }

  static getOriginalImage(url: string | null): string {
    return (url ?? '').split('?', 1)[0]!;
  }
}
