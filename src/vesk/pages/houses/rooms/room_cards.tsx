import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import type { DigitalHomeRoomEntity } from '../../../entity/houses/room_entity';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon, IconButton } from '../../../widgets/icon';
import { FoldControl } from '../dashboard/fold_control';
import { ExpansionOrPackUpStatus } from '../dashboard/fold_status';
import { SectionButton } from '../dashboard/section';
import { FOLDED_PHOTOS } from './digital_home_tab_finish_vm';
import { ComingPhoto, PHOTO_GAP, RoomPhoto } from './room_photo';

interface Props {
  room: DigitalHomeRoomEntity;
  status: ExpansionOrPackUpStatus;
  isUploading: boolean;
  onToggleFold: () => void;
  onEdit: () => void;
  onAddPhotos: () => void;
}

export function RoomCard({ room, status, isUploading, onToggleFold, onEdit, onAddPhotos }: Props) {
  const { photos } = room;
  const shown = status === ExpansionOrPackUpStatus.packUp ? photos : photos.slice(0, FOLDED_PHOTOS);
  const canFold = photos.length > FOLDED_PHOTOS;
  return (
    <View style={[styles.card, !canFold && styles.foot]}>
      <View style={styles.header}>
        <Text numberOfLines={1} style={styles.name}>
          {room.name}
        </Text>
        <IconButton
          name={R.assetsImagesDigitalHomeIcMineEdit}
          size={20}
          label={`编辑${room.name ?? ''}`}
          style={styles.edit}
          onPress={onEdit}
        />
      </View>
      {shown.length > 0 || isUploading ? (
        <View style={styles.grid}>
          {shown.map((photo, index) => (
            <RoomPhoto key={photo.id} room={room} index={index} />
          ))}
          {isUploading && <ComingPhoto />}
        </View>
      ) : (
        <Invitation text="请为您的房间添加完工照片吧～" onAdd={onAddPhotos} />
      )}
      {canFold && <FoldControl status={status} onPress={onToggleFold} />}
    </View>
  );
}

export const NoRoomsCard = ({ onAdd }: { onAdd: () => void }) => (
  <View style={[styles.card, styles.empty]}>
    <Icon name={R.assetsImagesDigitalHomeNodataWorker} size={130} />
    <Invitation text="请为您的家添加完工信息吧！留下美好的装修记忆" onAdd={onAdd} />
  </View>
);

const Invitation = ({ text, onAdd }: { text: string; onAdd: () => void }) => (
  <View style={styles.invitation}>
    <Text style={AppTheme.grey9913}>{text}</Text>
    <SectionButton text="去添加" onTap={onAdd} />
  </View>
);

const styles = scaledStyles(() => ({
  card: { borderRadius: w(12), backgroundColor: AppColors.white },
  foot: { paddingBottom: w(12) },
  empty: { alignItems: 'center', paddingVertical: w(16) },
  header: { flexDirection: 'row', alignItems: 'center', paddingLeft: w(12) },
  name: { ...AppTheme.black1115Med, flex: 1 },
  edit: { padding: w(12) },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: w(PHOTO_GAP), paddingLeft: w(12.5) },
  invitation: { alignItems: 'center', gap: w(12), paddingVertical: w(12) },
}));
