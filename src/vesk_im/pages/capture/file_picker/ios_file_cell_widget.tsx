/*
 * Draws one row of the file list: a checkbox area with icon, name and note, and a separate button
 * that opens the file. The row keeps no state; the parent passes the selection in and handles both
 * taps.
 */
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import type { LocalFileEntity } from '@/vesk_base/entity/local_file_entity';
import { FileTypeUtil } from '@/vesk_base/file/file_type_util';
import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';
import { AppColors } from '@/vesk_base/res/app_colors';

import { ImageUtil } from '@/vesk_base/utils/image_util';
import { R } from '../../../res/r';
import { ImIcon } from '../../../widgets/im_icon';

interface Props {
  file: LocalFileEntity;
  isSelected: boolean;
  /**
   * Called for a tap anywhere on the row except on the button at its end.
   */
  onTap: () => void;
  onOpen: () => void;
}

/** The size and the date, if they are known. */
const noteOf = ({ size, fileCreTime }: LocalFileEntity) =>
  [VeskFileUtil.getRollupSize(size), /^\S*(?= )/.exec(fileCreTime ?? '')?.[0]].filter(Boolean).join('  ');

/**
 * The two touch areas are siblings, not nested, so opening a file does not change its selection.
 * The note cuts the creation time at its first space: `day time` becomes `day`. A time that is
 * missing or has no space gives no match, and the filter drops it along with its separator. A file
 * without a type asks for the icon of an empty type.
 */
export const IOSFileCellWidget = ({ file, isSelected, onTap, onOpen }: Props) => (
  <View style={styles.row}>
    <Pressable accessibilityRole="checkbox" aria-checked={isSelected} style={styles.choice} onPress={onTap}>
      <ImIcon name={isSelected ? R.libAssetsImIcFileSelected : R.libAssetsImIcFileNoSelected} size={20} />
      {ImageUtil.loadAssetImage(FileTypeUtil.getFileIcon(file.fileType ?? ''), {
        width: w(36),
        height: w(36),
        package: 'vesk_base',
      })}
      <View style={styles.texts}>
        <Text style={styles.name}>{file.fileName}</Text>
        <Text style={styles.note}>{noteOf(file)}</Text>
      </View>
    </Pressable>
    <Pressable
      accessibilityRole="button"
      aria-label={`打开${file.fileName}`}
      style={styles.open}
      onPress={onOpen}
    >
      <ImIcon name={R.libAssetsImIcFileDetail} size={20} />
    </Pressable>
  </View>
);

/**
 * The margin is on the row itself, so the dividing line is indented too.
 */
const styles = scaledStyles(() => ({
  row: {
    flexDirection: 'row',
    marginLeft: w(16),
    borderBottomWidth: 0.5,
    borderBottomColor: AppColors.greyEE,
  },
  choice: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: w(12), paddingVertical: w(14) },
  texts: { flex: 1, gap: w(4) },
  name: { color: AppColors.black11, fontSize: sp(15) },
  note: { color: AppColors.grey99, fontSize: sp(12) },
  open: { justifyContent: 'center', paddingHorizontal: w(16) },
}));
