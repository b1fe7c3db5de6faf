import { Pressable, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { Spinner } from '@/vesk_base/widgets/loading/spinner';
import { VeskIM } from '@/vesk_im/vesk_im';

import type { DigitalHomeRoomEntity } from '../../../entity/houses/room_entity';

/** Three photos fill a row. */
const PHOTO_SIZE = 102;
export const PHOTO_GAP = 6;

const SMALL = {
  fit: 'cover',
  useOriginImg: false,
  scaleType: ScaleType.scaleByWidth,
  targetWidth: 160,
} as const;

/** One photo of a room; a tap opens the preview of all its photos. */
export function RoomPhoto({ room, index }: { room: DigitalHomeRoomEntity; index: number }) {
  const preview = () => {
    const imgList = room.photos.map(it => it.fileUrl ?? '');
    VeskIM.instance.enterPhotoPreview({ imgList, index });
  };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${room.name ?? ''}照片${index + 1}`}
      style={styles.photo}
      onPress={preview}
    >
      {NetworkImageUtil.loadNetworkImage(room.photos[index]?.fileUrl, SMALL)}
    </Pressable>
  );
}

/** Placeholder for photos that are being uploaded. */
export const ComingPhoto = () => (
  <View
    accessible
    accessibilityRole="progressbar"
    accessibilityLabel="照片上传中"
    style={[styles.photo, styles.coming]}
  >
    <Spinner size={w(28)} color={AppColors.grey99} />
  </View>
);

const styles = scaledStyles(() => ({
  photo: { width: w(PHOTO_SIZE), height: w(PHOTO_SIZE), overflow: 'hidden', borderRadius: w(6) },
  coming: { alignItems: 'center', justifyContent: 'center', backgroundColor: AppColors.greyF7 },
}));
