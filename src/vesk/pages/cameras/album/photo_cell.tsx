import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { DateFormat, DateUtil } from '@/vesk_base/utils/date_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { ImImagePathUtil, ThumbnailType } from '@/vesk_im/utils/files/im_image_path_util';
import { VeskIM } from '@/vesk_im/vesk_im';

import type { Photos } from '../../../entity/cameras/photo_album_entities';

export const COLUMNS = 3;
const GAP = 3;
const MARGIN = 15;

/** Padding at the sides of the grid. Each cell adds half a gap, which together makes the full margin. */
export const gridInset = () => w(MARGIN - GAP / 2);

export function showImage(photos: Photos[], index: number) {
  const imgList = photos.map(it => it.imageUrl ?? '');
  VeskIM.instance.enterPhotoPreview({ imgList, index });
}

interface Props {
  photo: Photos;
  /** A text over the whole photo. It replaces the time that is shown otherwise. */
  coverText?: string;
  onTap: () => void;
}

/** A photo of the album, as wide as its column in the grid. */
export const PhotoCell = ({ photo, coverText, onTap }: Props) => (
  <View style={styles.cell}>
    <Pressable accessibilityRole="button" onPress={onTap} style={styles.photo}>
      <View style={StyleSheet.absoluteFill}>
        {NetworkImageUtil.loadNetworkImage(
          ImImagePathUtil.getThumbnailUrl(ThumbnailType.Thumbnail_LIST, photo.imageUrl),
        )}
      </View>
      {coverText ? (
        <View style={[styles.shade, styles.cover]}>
          <Text style={styles.more}>{coverText}</Text>
        </View>
      ) : (
        <View style={[styles.shade, styles.strip]}>
          <Text numberOfLines={1} style={styles.time}>
            {DateUtil.getDateStrByMs(photo.createdTime, { format: DateFormat.YEAR_MONTH_DAY_HOUR_MINUTE })}
          </Text>
        </View>
      )}
    </Pressable>
  </View>
);

const styles = scaledStyles(() => ({
  // Not a margin, which React Native subtracts twice from a view with `aspectRatio`.
  cell: { padding: w(GAP / 2) },
  photo: { aspectRatio: 1, justifyContent: 'flex-end', borderRadius: w(4), overflow: 'hidden' },
  shade: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#00000080' },
  cover: { flex: 1 },
  strip: { height: w(20), paddingLeft: w(8) },
  more: { color: AppColors.white, fontSize: sp(14), textAlign: 'center' },
  time: { color: AppColors.white, fontSize: sp(10) },
}));
