import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { ImageLoadErrorWidget } from '@/vesk_base/widgets/pictures/image_placeholders';

import { R } from '../../../res/r';
import { DateUtils } from '../../../utils/date_utils';
import { ImImagePathUtil, ThumbnailType } from '../../../utils/files/im_image_path_util';
import { VeskIM } from '../../../vesk_im';
import { ImIcon } from '../../../widgets/im_icon';
import { LocalPicture } from '../../../widgets/local_picture';
import { useChat } from '../chat_scope';
import { generateOwnerPopMenuList } from '../menu/message_pop_menu_tap_util';
import { fetchVideoCover } from '../model/message_files';
import { mediaOf, type MessageMedia } from '../model/message_media';
import { bubbleMargin, ITEM_LIMITS } from './bubble_styles';
import { ItemFrame, type ItemProps } from './item_frame';

/** Minimum width and height: a panorama or a long screenshot is cropped, as a thin line would be hard to tap. */
const LEAST_SIDE = 36;

/**
 * The size of a picture in the chat, in units of the design frame. Derived from the message and not from the loaded
 * picture, so that rows do not change their height.
 */
export function displaySizeOf({ width, height }: MessageMedia) {
  const { imageVideoMaxWidth, imageVideoMaxHeight } = ITEM_LIMITS;
  if (!width || !height || width < 0 || height < 0)
    return { width: imageVideoMaxWidth, height: imageVideoMaxHeight };
  const scale = Math.min(imageVideoMaxWidth / width, imageVideoMaxHeight / height, 1);
  const shrink = (side: number) => Math.max(side * scale, Math.min(side, LEAST_SIDE));
  return { width: shrink(width), height: shrink(height) };
}

function boxOf(media: MessageMedia, isOwn: boolean) {
  const { width, height } = displaySizeOf(media);
  return [styles.box, bubbleMargin(isOwn), { width: w(width), height: w(height) }];
}

const thumbnailOf = (url: string) => ImImagePathUtil.getThumbnailUrl(ThumbnailType.Thumbnail_LIST, url);

export function ImItemImageWidget({ entry }: ItemProps) {
  const { model } = useChat();
  const media = mediaOf(entry.messageEntity);
  const { url, localPath } = media;
  const open = () => {
    const imgList = model.getImgList();
    if (url) VeskIM.instance.enterPhotoPreview({ imgList, index: imgList.indexOf(url) });
    else if (localPath) VeskIM.instance.enterSinglePhotoPreview(localPath);
  };
  // A picture that was just sent shows its local file until the uploaded one has loaded on top.
  const own = !!localPath && (!url || !!entry.uuid) && <LocalPicture path={localPath} />;
  return (
    <ItemFrame entry={entry} menuTypes={generateOwnerPopMenuList} label="图片消息" onPress={open}>
      <View style={boxOf(media, !!entry.messageEntity.self)}>
        <View style={StyleSheet.absoluteFill}>{own || (!url && <ImageLoadErrorWidget />)}</View>
        {!!url &&
          NetworkImageUtil.loadNetworkImage(thumbnailOf(url), {
            customHolderWidget: own ? <View /> : undefined,
            holderImg: R.libAssetsImIcMessageImageTypeHoldImg,
            fit: 'cover',
            package: 'vesk_im',
          })}
        <Outline />
      </View>
    </ItemFrame>
  );
}

export function ImItemVideoWidget({ entry }: ItemProps) {
  const { actions } = useChat();
  const media = mediaOf(entry.messageEntity);
  const { coverUrl, seconds } = media;
  const [coverPath, setCoverPath] = useState<string | null>(null);
  useEffect(() => void fetchVideoCover(entry).then(setCoverPath), [entry]);

  const own = !!coverPath && <LocalPicture path={coverPath} />;
  const open = () => void actions.openVideo(entry);
  return (
    <ItemFrame entry={entry} menuTypes={generateOwnerPopMenuList} label="视频消息" onPress={open}>
      <View style={boxOf(media, !!entry.messageEntity.self)}>
        <View style={StyleSheet.absoluteFill}>{own || (!coverUrl && <ImageLoadErrorWidget />)}</View>
        {!!coverUrl &&
          NetworkImageUtil.loadNetworkImage(thumbnailOf(coverUrl), {
            customHolderWidget: own ? <View /> : undefined,
          })}
        <View style={[StyleSheet.absoluteFill, styles.centre]}>
          <ImIcon name={R.libAssetsImIcMessageVideoPlay} size={24} />
        </View>
        {!!seconds && seconds > 0 && (
          <LinearGradient colors={['#00000000', '#00000080']} style={styles.strip}>
            <Text style={styles.duration}>{DateUtils.seconds2HMS(seconds)}</Text>
          </LinearGradient>
        )}
        <Outline />
      </View>
    </ItemFrame>
  );
}

/** Gives bright pictures and placeholders a visible edge on the grey background. */
const Outline = () => <View style={[StyleSheet.absoluteFill, styles.outline]} />;

const styles = scaledStyles(() => ({
  box: { borderRadius: w(4), overflow: 'hidden' },
  outline: { borderRadius: w(4), borderWidth: 0.5, borderColor: '#00000014', pointerEvents: 'none' },
  centre: { alignItems: 'center', justifyContent: 'center' },
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: w(22),
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    paddingRight: w(6),
    paddingBottom: w(4),
  },
  duration: { color: AppColors.white, fontSize: sp(11) },
}));
