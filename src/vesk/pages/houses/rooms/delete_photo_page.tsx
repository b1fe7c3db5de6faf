import { FlatList, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { inWindow, scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { BaseDialog } from '@/vesk_base/widgets/dialogs/base_dialog';
import { showDialog } from '@/vesk_base/widgets/dialogs/popups';
import { Saving } from '@/vesk_base/widgets/loading/saving';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { AttachFiles } from '../../../entity/houses/room_entity';
import { RefreshMineRoomEvent } from '../../../event/houses/estate_events';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { TwoStateIcon } from '../../../widgets/icon';
import type { DeletePhotoArg } from '../routes';
import { DeletePhotoVM } from './delete_photo_vm';
import { PHOTO_GAP, RoomPhoto } from './room_photo';

const TICKED = R.assetsImagesDigitalHomeCheckBoxSelected;

/** Deletes some or all photos of a room. */
export class DeletePhotoPage extends BaseScaffoldState<{ arg: DeletePhotoArg }> {
  private readonly model = new DeletePhotoVM(this.props.arg.room);
  private readonly saving = new Saving(this);
  /** Closes the dialog that asks for confirmation, after a success. If the server refuses, the dialog stays open. */
  private closeQuestion?: () => void;

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    const cancel = (
      <Pressable accessibilityRole="button" style={styles.cancel} onPress={() => this.close(false)}>
        <Text style={AppTheme.grey3316}>取消</Text>
      </Pressable>
    );
    return (
      <VeskAppBar
        title="删除照片"
        isBack={false}
        showLeading
        leading={cancel}
        rightText="完成"
        onRightPressed={() => this.askToDelete()}
      />
    );
  }

  override buildBody() {
    return <ProviderWidget model={this.model} builder={m => <Photos model={m} />} />;
  }

  private askToDelete() {
    if (!this.model.selected.size) return ToastUtil.showNegativeToast('至少选择一张照片');
    void showDialog(
      close => {
        this.closeQuestion = close;
        return (
          <BackGuard onWillPop={() => false}>
            <BaseDialog title="确定删除该房间下的照片吗？" onPressed={() => void this.delete()} />
          </BackGuard>
        );
      },
      { barrierDismissible: false },
    );
  }

  private async delete() {
    if (!(await this.saving.run(() => this.model.deletePhotosInroom()))) return;
    ToastUtil.showPositiveToast('删除成功!');
    this.closeQuestion?.();
    if (this.saving.isPageOpen) this.close(true);
    else VeskApplication.eventBus.fire(new RefreshMineRoomEvent());
  }
}

function Photos({ model }: { model: DeletePhotoVM }) {
  const { bottom } = useSafeAreaInsets();
  const { room, isAllSelected } = model;
  return (
    <View style={[styles.card, { marginBottom: w(12) + bottom }]}>
      <View style={styles.header}>
        <Text numberOfLines={1} style={styles.name}>
          {room.name}
        </Text>
        <Pressable
          accessibilityRole="checkbox"
          aria-checked={isAllSelected}
          style={styles.all}
          onPress={() => model.toggleAll()}
        >
          <TwoStateIcon
            off={R.assetsImagesDigitalHomeCheckBoxUnselected}
            on={TICKED}
            isOn={isAllSelected}
            size={20}
          />
          <Text style={AppTheme.grey3314}>全选</Text>
        </Pressable>
      </View>
      <FlatList
        windowSize={5}
        data={room.photos}
        extraData={inWindow(model.refreshCount)}
        numColumns={3}
        keyExtractor={it => String(it.id)}
        columnWrapperStyle={styles.row}
        renderItem={({ item, index }) => <GridViewItemWidget model={model} photo={item} index={index} />}
      />
    </View>
  );
}

function GridViewItemWidget({
  model,
  photo,
  index,
}: {
  model: DeletePhotoVM;
  photo: AttachFiles;
  index: number;
}) {
  const isSelected = model.selected.has(photo);
  return (
    <View>
      <RoomPhoto room={model.room} index={index} />
      <View style={[StyleSheet.absoluteFill, styles.shade]} />
      <Pressable
        accessibilityRole="checkbox"
        aria-checked={isSelected}
        accessibilityLabel={`选择照片${index + 1}`}
        style={styles.tick}
        onPress={() => model.toggle(photo)}
      >
        <View style={isSelected && styles.tickGround}>
          <TwoStateIcon
            off={R.assetsImagesDigitalHomeCheckboxBottomUnselected}
            on={TICKED}
            isOn={isSelected}
            size={22}
          />
        </View>
      </Pressable>
    </View>
  );
}

const styles = scaledStyles(() => ({
  cancel: { paddingHorizontal: w(16), paddingVertical: w(8) },
  card: {
    flex: 1,
    marginTop: w(12),
    marginHorizontal: w(16),
    overflow: 'hidden',
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  header: { flexDirection: 'row', alignItems: 'center', paddingLeft: w(12) },
  name: { ...AppTheme.black1115Med, flex: 1 },
  all: { flexDirection: 'row', alignItems: 'center', gap: w(4), padding: w(12) },
  row: { gap: w(PHOTO_GAP), paddingLeft: w(12.5), paddingBottom: w(PHOTO_GAP) },
  shade: { borderRadius: w(6), backgroundColor: '#00000026', pointerEvents: 'none' },
  tick: { position: 'absolute', padding: w(6), paddingRight: w(14), paddingBottom: w(14) },
  tickGround: { borderRadius: w(11), backgroundColor: AppColors.white },
}));
