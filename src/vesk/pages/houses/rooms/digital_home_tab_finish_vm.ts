import { onReturn } from '@/platform/app/on_return';
import { ValueNotifier } from '@/platform/emitter';
import { ask } from '@/vesk_base/api/ask';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import {
  AddRoomInfoApi,
  DeleteRoomApi,
  QueryRoomInfoByEstateIdApi,
  UpdateRenameRoomApi,
} from '../../../api/houses/room_apis';
import type { AttachFiles, DigitalHomeRoomEntity } from '../../../entity/houses/room_entity';
import { RefreshMineRoomEvent } from '../../../event/houses/estate_events';
import { ExpansionOrPackUpStatus } from '../dashboard/fold_status';

const { expansion, packUp } = ExpansionOrPackUpStatus;

/** Number of photos that a folded room shows. */
export const FOLDED_PHOTOS = 9;

/** Ids of the rooms with a running upload. Module-wide, so that a page that opens again still shows the spinners. */
const uploads = new ValueNotifier<readonly DigitalHomeRoomEntity['id'][]>([]);

/** Identifies an uploaded photo: names are unique, while the server may store the rest of the URL in another form. */
const fileNameOf = (photo?: AttachFiles) => photo?.fileUrl?.split('/').at(-1);

/** The rooms of a house. Requests that change them continue after the page has closed. */
export class DigitalHomeTabFinishVM extends ViewStateModel {
  roomList: DigitalHomeRoomEntity[] = [];
  hasLoaded = false;
  hasFailed = false;
  /** Whether each room is folded, in the order of `roomList`. */
  roomStatuses: ExpansionOrPackUpStatus[] = [];

  /** Id of a room with new photos. The next reload unfolds this room to show them. */
  private addedRoomId: number | null = null;
  /** Calls of one `Api` object run one after another, so an older reply cannot overwrite a newer one. */
  private readonly roomsApi = new QueryRoomInfoByEstateIdApi();

  constructor(private readonly estateId: number) {
    super();
  }

  start() {
    this.on(RefreshMineRoomEvent, () => this.loadRooms());
    this.addStop(uploads.addListener(() => this.notifyListeners()));
    this.addStop(onReturn(() => void this.loadRooms({ quiet: true })));
    this.on(NetworkReturnedEvent, () => this.hasFailed && this.loadRooms({ quiet: true }));
    return this.loadRooms();
  }

  async loadRooms(options?: { quiet: boolean }) {
    const { success, result } = await this.ask(this.roomsApi, { estateId: this.estateId }, options);
    this.hasFailed = !success;
    if (!success) return this.notifyListeners();
    this.hasLoaded = true;
    const rooms = result ?? [];
    this.roomList = rooms;
    if (rooms.length !== this.roomStatuses.length) this.roomStatuses = rooms.map(() => expansion);
    const added = rooms.findIndex(it => it.id === this.addedRoomId && it.photos.length > FOLDED_PHOTOS);
    if (this.roomStatuses[added] === expansion) {
      this.roomStatuses[added] = packUp;
      this.addedRoomId = null;
    }
    this.notifyListeners();
  }

  isUploading({ id }: DigitalHomeRoomEntity) {
    return uploads.value.includes(id);
  }

  /** Shows a spinner in the room until the returned function is called. */
  showUpload({ id }: DigitalHomeRoomEntity) {
    uploads.value = [...uploads.value, id];
    return () => {
      const ended = uploads.value.indexOf(id);
      uploads.value = uploads.value.filter((_, index) => index !== ended);
    };
  }

  toggleFold(index: number) {
    this.roomStatuses[index] = this.roomStatuses[index] === expansion ? packUp : expansion;
    this.notifyListeners();
  }

  /**
   * Adds the photos of `room`, which holds only the new ones. Resolves to false if a retry makes sense. A retry
   * (`isAgain`) first checks whether the server has added them although its reply got lost.
   */
  async addRoomPhotoInfoRequest(room: DigitalHomeRoomEntity, { isAgain = false } = {}): Promise<boolean> {
    const { estateId, name, id } = room;
    if (isAgain) {
      const { success, result } = await ask(new QueryRoomInfoByEstateIdApi(), { estateId: this.estateId });
      if (!success) return false;
      const known = result?.find(it => it.id === id)?.photos ?? [];
      if (known.some(it => fileNameOf(it) === fileNameOf(room.photos[0]))) return this.showAdded(id);
    }
    const attachFiles = room.photos.map(({ fileUrl }) => ({ fileUrl, id: null, thumbnailUrl: null }));
    const { success, result, isRefusedForGood } = await ask(new AddRoomInfoApi(), {
      estateId,
      name,
      id,
      attachFiles,
    });
    if (!success) return isRefusedForGood;
    return this.showAdded(result && id);
  }

  private showAdded(id: number | null) {
    ToastUtil.showPositiveToast('添加照片成功');
    if (id === null) return true;
    this.addedRoomId = id;
    this.reload();
    return true;
  }

  async deleteRoomRequest({ id }: DigitalHomeRoomEntity) {
    const { success } = await ask(new DeleteRoomApi(), { id: String(id) });
    if (success) ToastUtil.showPositiveToast('删除房间成功');
    // Also after a failure: the server may have deleted the room although its reply got lost.
    this.reload();
  }

  async updateRenameRoomRequest(room: DigitalHomeRoomEntity, name: string) {
    if (!(await ask(new UpdateRenameRoomApi(), { id: String(room.id), name })).success) return;
    ToastUtil.showPositiveToast('重命名房间成功');
    room.name = name;
    this.notifyListeners();
    this.reload();
  }

  /** Reloads through an event, which also reaches the new page if the user has left the house and opened it again. */
  private reload() {
    VeskApplication.eventBus.fire(new RefreshMineRoomEvent());
  }
}
