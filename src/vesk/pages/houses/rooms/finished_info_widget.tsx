import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { DrawerContainer } from '@/vesk_base/widgets/dialogs/drawer_container';
import { showDialog } from '@/vesk_base/widgets/dialogs/popups';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import type { DigitalHomeRoomEntity as Room } from '../../../entity/houses/room_entity';
import { ShowModelBottomWidget } from '../../../widgets/show_model_bottom_widget';
import { TryAgain } from '../../../widgets/status/try_again';
import { Section, SectionButton } from '../dashboard/section';
import { DigitalHomeTabFinishVM } from './digital_home_tab_finish_vm';
import { DigitalImageUploadUtil } from './digital_image_upload_util';
import { ActionType, DigitalOperationRoomWidget } from './digital_operation_room_widget';
import { DigtialInputDialog } from './digtial_input_dialog';
import { NoRoomsCard, RoomCard } from './room_cards';

const CAMERA = '相机';
const ALBUM = '相册';

/** The rooms of a house with their photos. Relatives can see them, but only the owner can change them. */
export class FinishedInfoWidget extends BaseState<{ estateId: number; isOwner: boolean }> {
  private readonly model = new DigitalHomeTabFinishVM(this.props.estateId);

  override get isPageObserver() {
    return false;
  }

  override render() {
    const addRooms = this.forOwner(() => this.addRooms());
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => void m.start()}
        builder={m => (
          <Section title="完工信息" action={<SectionButton text="+ 添加房间" onTap={addRooms} />}>
            {!m.hasLoaded && m.hasFailed && <TryAgain onRetry={() => m.loadRooms()} />}
            {m.hasLoaded && !m.roomList.length && <NoRoomsCard onAdd={addRooms} />}
            {m.roomList.map((room, index) => (
              <RoomCard
                key={room.id}
                room={room}
                status={m.roomStatuses[index]!}
                isUploading={m.isUploading(room)}
                onToggleFold={() => m.toggleFold(index)}
                onEdit={this.forOwner(() => this.showActions(room))}
                onAddPhotos={this.forOwner(() => this.choosePhotoSource(room))}
              />
            ))}
          </Section>
        )}
      />
    );
  }

  private forOwner(action: () => unknown) {
    return () => void (this.props.isOwner ? action() : ToastUtil.show('仅有业主能操作'));
  }

  private async addRooms() {
    const { hasLoaded, roomList } = this.model;
    const roomNames = hasLoaded ? roomList.map(it => it.name) : null;
    const params = { estateId: this.props.estateId, roomNames };
    const isAdded = await NavigatorUtils.push('/addRoom', { params });
    // Until the rooms have reloaded, the next page must not compare with the old ones.
    if (isAdded) this.model.hasLoaded = false;
    // Also without a success: the server may have added the rooms although its reply got lost.
    await this.model.loadRooms({ quiet: !isAdded });
  }

  private showActions(room: Room) {
    const actions = {
      [ActionType.AddImageActionType]: () => this.choosePhotoSource(room),
      [ActionType.RenameRoomActionType]: () => this.rename(room),
      [ActionType.DeleteRoomActionType]: () => this.delete(room),
      [ActionType.DeletePhotoActionType]: () => this.deletePhotos(room),
    };
    this.floatWidget<ActionType>(
      close => (
        <DrawerContainer>
          <DigitalOperationRoomWidget hasPhotos={room.photos.length > 0} close={close} />
        </DrawerContainer>
      ),
      { afterPop: action => action && void actions[action]() },
    );
  }

  private choosePhotoSource(room: Room) {
    this.floatWidget<string>(
      () => (
        <DrawerContainer>
          <ShowModelBottomWidget options={[CAMERA, ALBUM]} />
        </DrawerContainer>
      ),
      { afterPop: source => source && void this.addPhotos(room, source === CAMERA) },
    );
  }

  private async addPhotos(room: Room, isCamera: boolean) {
    const { sendImgOfCamera, sendImImgOfSelectImg } = DigitalImageUploadUtil;
    let hideUpload = () => {};
    await (isCamera ? sendImgOfCamera : sendImImgOfSelectImg)(room, {
      onWait: () => (hideUpload = this.model.showUpload(room)),
      add: withNewPhotos => this.addUploaded(withNewPhotos),
    });
    hideUpload();
  }

  private async addUploaded(withNewPhotos: Room) {
    let isDone = await this.model.addRoomPhotoInfoRequest(withNewPhotos);
    const question = { title: '照片未能添加', determine: '重试', mustAnswer: true, outlastsPages: true };
    while (!isDone && (await askToConfirm(question)))
      isDone = await this.model.addRoomPhotoInfoRequest(withNewPhotos, { isAgain: true });
  }

  private async rename(room: Room) {
    const hint = '请输入房间名称';
    const name = await showDialog<string>(
      close => (
        <DigtialInputDialog
          initialText={room.name ?? ''}
          hintText={hint}
          onCancel={() => close()}
          onConfirm={text => (text.trim() ? close(text.trim()) : ToastUtil.showNegativeToast(hint))}
        />
      ),
      { barrierDismissible: false },
    );
    if (name) await underLoading(this.model.updateRenameRoomRequest(room, name));
  }

  private async delete(room: Room) {
    if (await askToConfirm({ title: '确定删除房间吗？', barrierDismissible: true }))
      await underLoading(this.model.deleteRoomRequest(room));
  }

  private async deletePhotos(room: Room) {
    if (await NavigatorUtils.push('/deletePhotoPage', { params: { room } })) await this.model.loadRooms();
  }
}
