import type { AskOptions } from '@/vesk_base/api/ask';
import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { PhotoAlbumDetailsApi, PhotoAlbumListFor7DataApi } from '../../../api/cameras/photo_album_apis';
import type { PhotoAlbumListReqEntity, Photos } from '../../../entity/cameras/photo_album_entities';

/** A camera's recent photos, day by day. */
export class PhotoAlbum7DaysVm extends RefreshListViewStateModel<PhotoAlbumListReqEntity> {
  constructor(private readonly serveRecordId: string) {
    super();
  }

  protected override async loadData({ quiet }: AskOptions) {
    const params = { id: this.serveRecordId };
    return (await this.answerOf(new PhotoAlbumListFor7DataApi(), params, { quiet })) ?? [];
  }
}

/** All photos of one day. */
export class PhotoAlbumMoreVM extends RefreshListViewStateModel<Photos> {
  /** The number of pages; null if the server does not send it. */
  private totalPage: number | null = null;

  constructor(
    private readonly serveRecordId: string,
    private readonly dateInfo: string,
  ) {
    super();
  }

  override get pageSize() {
    return 21;
  }

  /** Identifies duplicates: new photos of the camera move older ones to the next page. */
  protected override idOf({ imageId, imageUrl }: Photos) {
    return `${imageId} ${imageUrl}`;
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const params = { page: pageNum, rows: this.pageSize, startDate: this.dateInfo };
    const photos = await this.answerOf(new PhotoAlbumDetailsApi(), { id: this.serveRecordId, ...params });
    if (photos?.list) this.totalPage = photos.totalPage;
    return photos?.list ?? [];
  }

  /** After a full first page always requests a second one, whatever `totalPage` says. */
  protected override hasMore(page: Photos[]) {
    return super.hasMore(page) && (this.currentPageNum === 1 || this.currentPageNum !== this.totalPage);
  }
}
