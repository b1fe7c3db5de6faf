import { PhotoAlbumDetailsApi, PhotoAlbumListFor7DataApi } from '../../../api/cameras/photo_album_apis';
import type { PhotoAlbumListReqEntity, Photos } from '../../../entity/cameras/photo_album_entities';
import { AskedListViewModel } from '../../../view_model/asked_list_view_model';

/** A camera's recent photos, day by day. */
export class PhotoAlbum7DaysVm extends AskedListViewModel<PhotoAlbumListReqEntity> {
  constructor(private readonly serveRecordId: string) {
    super();
  }

  protected override async loadData() {
    const reply = await this.ask(new PhotoAlbumListFor7DataApi(), { id: this.serveRecordId });
    return this.rowsOf(reply, reply.result);
  }
}

/** All photos of one day. */
export class PhotoAlbumMoreVM extends AskedListViewModel<Photos> {
  /** Some replies do not say. */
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

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const params = { page: pageNum, rows: this.pageSize, startDate: this.dateInfo };
    const reply = await this.ask(new PhotoAlbumDetailsApi(), { id: this.serveRecordId, ...params });
    if (reply.result?.list) this.totalPage = reply.result.totalPage;
    return this.rowsOf(reply, reply.result?.list);
  }

  /** A full first page always leads to a second question. */
  protected override hasMore(page: Photos[]) {
    return super.hasMore(page) && (this.currentPageNum === 1 || this.currentPageNum !== this.totalPage);
  }
}
