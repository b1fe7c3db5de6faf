import { HttpMethod } from '@/wexa_http/options';

import {
  PhotoAlbumListMoreReqEntity,
  PhotoAlbumListReqEntity,
} from '../../entity/cameras/photo_album_entities';
import { BaseApi } from '../base_api';

/** A camera's photos of the last seven days. */
export class PhotoAlbumListFor7DataApi extends BaseApi<PhotoAlbumListReqEntity[], { id: string }> {
  override readonly httpMethod = HttpMethod.get;
  override readonly pathOnly = ['id'];
  override apiMethod({ id }: { id: string }) {
    return `equipmentServeRecord/${encodeURIComponent(id)}/recentPhotos`;
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? PhotoAlbumListReqEntity.listFrom(data) : [];
  }
}

/** One page of a camera's photos of one day. */
export class PhotoAlbumDetailsApi extends BaseApi<
  PhotoAlbumListMoreReqEntity,
  { id: string; page: number; rows: number; startDate: string }
> {
  override readonly httpMethod = HttpMethod.get;
  override readonly pathOnly = ['id'];
  override apiMethod({ id }: { id: string }) {
    return `equipmentServeRecord/${encodeURIComponent(id)}/photos`;
  }
  override onExtractResult(data: unknown) {
    return PhotoAlbumListMoreReqEntity.fromJson(data);
  }
}
