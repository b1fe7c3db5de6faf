import {
  PhotoAlbumListMoreReqEntity,
  PhotoAlbumListReqEntity,
} from '../../entity/cameras/photo_album_entities';
import { GetApi } from '../base_api';

/** A camera's photos of the last seven days. */
export class PhotoAlbumListFor7DataApi extends GetApi<PhotoAlbumListReqEntity[], { id: string }> {
  override readonly pathOnly = ['id'];
  override readonly row = PhotoAlbumListReqEntity;
  override apiMethod({ id }: { id: string }) {
    return `equipmentServeRecord/${encodeURIComponent(id)}/recentPhotos`;
  }
}

/** One page of a camera's photos of one day. */
export class PhotoAlbumDetailsApi extends GetApi<
  PhotoAlbumListMoreReqEntity,
  { id: string; page: number; rows: number; startDate: string }
> {
  override readonly pathOnly = ['id'];
  override readonly entity = PhotoAlbumListMoreReqEntity;
  override apiMethod({ id }: { id: string }) {
    return `equipmentServeRecord/${encodeURIComponent(id)}/photos`;
  }
}
