import { onReturn } from '@/platform/app/on_return';
import { ValueNotifier } from '@/platform/emitter';
import { ask } from '@/vesk_base/api/ask';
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
import { NetworkReturnedEvent } from '../../../event/app/network_returned_event';
import { RefreshMineRoomEvent } from '../../../event/houses/estate_events';
import { ExpansionOrPackUpStatus } from '../dashboard/fold_status';

const { expansion, packUp } = ExpansionOrPackUpStatus;

/** How many photos a folded room shows. */
export const FOLDED_PHOTOS = 9;

/** Rooms whose new photos are on their way. Whoever leaves the house and comes back must not think them lost. */
const uploads = new ValueNotifier<readonly DigitalHomeRoomEntity['id'][]>([]);

/** Nobody else's photo has it, and a server may keep the address in another form. */
const fileNameOf = (photo?: AttachFiles) => photo?.fileUrl?.split('/').at(-1);

/** The rooms of a house. A change that the user has asked for goes on when the page has closed. */
export class DigitalHomeTabFinishVM extends ViewStateModel {
  roomList: DigitalHomeRoomEntity[] = [];
  hasLoaded = false;
  hasFailed = false;
  /** By the rooms' positions. */
  roomStatuses: ExpansionOrPackUpStatus[] = [];

  /** The room that has got new photos, until it has unfolded to show them. */
  private addedRoomId: number | null = null;
  /** One object, so that its replies come in the order of the questions. */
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

  /** The room shows it until the returned function is called. */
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
   * `room` holds the new photos alone. Answers false when another try may bring them there; one whose answer got lost
   * has perhaps done so already.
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
    if (!(await ask(new DeleteRoomApi(), { id: String(id) })).success) return;
    ToastUtil.showPositiveToast('删除房间成功');
    this.reload();
  }

  async updateRenameRoomRequest(room: DigitalHomeRoomEntity, name: string) {
    if (!(await ask(new UpdateRenameRoomApi(), { id: String(room.id), name })).success) return;
    ToastUtil.showPositiveToast('重命名房间成功');
    room.name = name;
    this.notifyListeners();
    this.reload();
  }

  /** By the event, since the user may have left the house and opened it again meanwhile. */
  private reload() {
    VeskApplication.eventBus.fire(new RefreshMineRoomEvent());
  }
}
