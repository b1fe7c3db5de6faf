import { useState } from 'react';
import { FlatList, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { inWindow, scaledStyles, w } from '@/platform/screen';
import { FileTypeUtil } from '@/vesk_base/file/file_type_util';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { TextUtils } from '@/vesk_base/utils/text_utils';
import { BusySpinner } from '@/vesk_base/widgets/buttons/busy_spinner';
import { type OnTap, usePress, working } from '@/vesk_base/widgets/buttons/use_press';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { ImImagePathUtil, ThumbnailType } from '@/vesk_im/utils/files/im_image_path_util';

import type { DeliveryFileResEntity } from '../../../entity/services/delivery_file_res_entity';
import { AppTheme } from '../../../res/theme/app_theme';
import { suffixOfUrl } from '../../../utils/url_suffix';
import { FileSubmitViewModel } from './file_submit_view_model';
import { PlayMark } from './play_mark';

/** The names of the file types, whose codes start at 1. */
const STAGES = ['平面图', '效果图', '全景图', '施工图'];

export function FilesTab({ recordId }: { recordId: number }) {
  const [model] = useState(() => new FileSubmitViewModel(recordId));
  return (
    <>
      <StageSelectorWidget model={model} />
      <LoadedView
        model={model}
        builder={m => (
          <FlatList
            data={m.list}
            extraData={inWindow(m.refreshCount)}
            numColumns={2}
            keyExtractor={(it, index) => String(it.id ?? `at ${index}`)}
            contentContainerStyle={styles.grid}
            columnWrapperStyle={styles.row}
            renderItem={({ item }) => <FileSubmitItemWidget file={item} onTap={() => m.openFile(item)} />}
          />
        )}
      />
    </>
  );
}

function StageSelectorWidget({ model }: { model: FileSubmitViewModel }) {
  const selected = useSelector(model, it => it.fileType);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.bar}
      contentContainerStyle={styles.chips}
    >
      {STAGES.map((stage, index) => {
        const isSelected = index + 1 === selected;
        return (
          <Pressable
            key={stage}
            accessibilityRole="radio"
            aria-checked={isSelected}
            onPress={() => void model.changeFileType(index + 1)}
            style={[styles.chip, isSelected && styles.selectedChip]}
          >
            <Text numberOfLines={1} style={isSelected ? AppTheme.white13 : AppTheme.grey3313}>
              {stage}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

/** Shows a spinner while a document is downloaded. */
function FileSubmitItemWidget({ file, onTap }: { file: DeliveryFileResEntity; onTap: OnTap }) {
  const { isWorking, tap } = usePress(onTap);
  const suffix = suffixOfUrl(file.fileUrl);
  return (
    <Pressable accessibilityRole="button" {...working(isWorking)} onPress={tap} style={styles.card}>
      <View style={styles.square}>
        {FileTypeUtil.isImageType(suffix) ? (
          <View style={StyleSheet.absoluteFill}>
            {NetworkImageUtil.loadNetworkImage(
              ImImagePathUtil.getThumbnailUrl(ThumbnailType.Thumbnail_LIST, file.fileUrl),
            )}
          </View>
        ) : (
          ImageUtil.loadAssetImage(FileTypeUtil.getFileIcon(suffix), {
            width: w(72),
            height: w(72),
            package: 'vesk_base',
          })
        )}
        {FileTypeUtil.isVideoType(suffix) && <PlayMark />}
        {isWorking && <BusySpinner size={w(28)} color={AppColors.white} dims />}
      </View>
      <Text numberOfLines={2} style={[AppTheme.black1114, styles.name]}>
        {TextUtils.withoutBidiMarks(file.fileName ?? '')}
      </Text>
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  bar: { flexGrow: 0, flexShrink: 0, backgroundColor: AppColors.white },
  chips: { gap: w(12), paddingHorizontal: w(16), paddingVertical: w(12) },
  chip: {
    width: w(76),
    height: w(28),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(14),
    backgroundColor: AppColors.greyF7,
  },
  selectedChip: { backgroundColor: AppColors.theme },
  grid: { gap: w(11), paddingHorizontal: w(16), paddingTop: w(12), paddingBottom: w(34) },
  row: { justifyContent: 'space-between' },
  card: {
    width: w(166),
    aspectRatio: 14 / 19,
    borderRadius: w(8),
    overflow: 'hidden',
    backgroundColor: AppColors.white,
  },
  square: { height: w(166), alignItems: 'center', justifyContent: 'center', backgroundColor: '#FBFBFB' },
  name: { marginHorizontal: w(10), marginTop: w(9) },
}));
