import { ask } from '@/vesk_base/api/ask';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { DeletePhotosInRoomApi } from '../../../api/houses/room_apis';
import type { AttachFiles, DigitalHomeRoomEntity } from '../../../entity/houses/room_entity';

export class DeletePhotoVM extends ViewStateModel {
  selected = new Set<AttachFiles>();
  isAllSelected = false;

  constructor(readonly room: DigitalHomeRoomEntity) {
    super();
  }

  toggle(photo: AttachFiles) {
    if (!this.selected.delete(photo)) this.selected.add(photo);
    this.isAllSelected = this.selected.size === this.room.photos.length;
    this.notifyListeners();
  }

  toggleAll() {
    this.isAllSelected = !this.isAllSelected;
    this.selected = new Set(this.isAllSelected ? this.room.photos : []);
    this.notifyListeners();
  }

  async deletePhotosInroom(): Promise<boolean> {
    const attachFiles = this.room.photos.filter(it => this.selected.has(it)).map(({ id }) => ({ id }));
    return (await ask(new DeletePhotosInRoomApi(), { estateRooms: [{ attachFiles, id: this.room.id }] }))
      .success;
  }
}
