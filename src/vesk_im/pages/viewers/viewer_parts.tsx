import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { ImageButton } from '@/video_controls/image_button';

import { R } from '../../res/r';
import { ImImagePathUtil, ThumbnailType } from '../../utils/files/im_image_path_util';

/** The URLs of a picture in full size: a scaled copy, and the original in case the copy is too small. */
export const largePicture = (url: string) => ({
  address: ImImagePathUtil.getThumbnailUrl(ThumbnailType.Thumbnail_View_Larger_Image, url),
  original: ImImagePathUtil.getOriginalImage(url),
});

/**
 * Tells the user that the visible picture or video has been revoked. Resolves to whether the user wants to close it.
 */
export const confirmWithdrawal = (senderName: string) =>
  askToConfirm({ title: `"${senderName}"撤回了一条消息` });

export const SaveButton = ({ onPress }: { onPress: () => void }) => (
  <View style={[styles.save, { bottom: useSafeAreaInsets().bottom }]}>
    <ImageButton
      name="保存图片"
      image={R.libAssetsFileIcSavePhotoNormal}
      package="vesk_im"
      size={36}
      onPress={onPress}
    />
  </View>
);

const styles = StyleSheet.create({ save: { position: 'absolute', right: 0 } });
