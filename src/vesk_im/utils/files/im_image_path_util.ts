import { imContext } from '../../im_context';

/** How large a picture is wanted. */
export enum ThumbnailType {
  Thumbnail_LIST = 'ThumbnailType.Thumbnail_LIST',
  Thumbnail_Details = 'ThumbnailType.Thumbnail_Details',
  Thumbnail_Original = 'ThumbnailType.Thumbnail_Original',
  Thumbnail_View_Larger_Image = 'ThumbnailType.Thumbnail_View_Larger_Image',
}

/** The box that the picture has to fit in, in pixels. */
const SIZES = {
  [ThumbnailType.Thumbnail_LIST]: 192,
  [ThumbnailType.Thumbnail_Details]: 720,
  [ThumbnailType.Thumbnail_View_Larger_Image]: 1920,
};

/** The addresses of pictures in chats. */
export class ImImagePathUtil {
  /** The platform's storage and that of the message service each have a way of their own to ask for a size. */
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
