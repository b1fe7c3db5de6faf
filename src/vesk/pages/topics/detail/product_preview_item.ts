import type { SpecialDetailEntity } from '../../../entity/topics/design_entities';

export enum ShowType {
  ImageShowType = 'ShowType.ImageShowType',
  VRShowType = 'ShowType.VRShowType',
  VideoShowType = 'ShowType.VideoShowType',
}

/** One page of the swiper above a topic. */
export interface ProductPreviewItem {
  showType: ShowType;
  /** The picture itself, or the cover of the video or panorama. */
  imageUrl: string | null;
  videoUrl?: string;
  vrUrl?: string;
}

/** Asks the object storage for the first frame of a video. */
const SNAPSHOT = '?x-oss-process=video/snapshot,t_0,f_jpg,w_0,h_0,m_fast';

/** The video comes first, then the panorama, then the pictures. */
export function previewItemsOf(topic: SpecialDetailEntity) {
  const { video, panoUrl, panoThumbnail, thumbnailList } = topic;
  const items: ProductPreviewItem[] = [];
  if (topic.containVideo())
    items.push({ showType: ShowType.VideoShowType, imageUrl: video + SNAPSHOT, videoUrl: video! });
  if (topic.containPanoUrl())
    items.push({ showType: ShowType.VRShowType, imageUrl: panoThumbnail, vrUrl: panoUrl! });
  for (const imageUrl of thumbnailList ?? []) items.push({ showType: ShowType.ImageShowType, imageUrl });
  return items;
}

/** Whether there is an item of this kind that can be shown. */
export const contains = (items: ProductPreviewItem[], kind: ShowType) =>
  items.some(it => it.showType === kind && !!(kind === ShowType.VideoShowType ? it.videoUrl : it.imageUrl));

export const firstOf = (items: ProductPreviewItem[], kind: ShowType) =>
  items.findIndex(it => it.showType === kind);
