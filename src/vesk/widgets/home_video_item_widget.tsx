/*
 * Draws the cover of a video card: the picture, an icon for the kind of content, and optional
 * counts along the lower edge. `coverHeight` derives the height from the picture's reported size
 * alone, so the cover has its final height before anything is loaded. Until then, a plain colour
 * fills the space.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';

import { screen, w } from '@/platform/screen';
import { ImageUtil, ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

import { R } from '../res/r';
import { AppTheme } from '../res/theme/app_theme';
import { CommonUtil } from '../utils/common_util';
import { usePlaceholderColor } from './placeholder_color';

interface Video {
  imageUrl: string | null;
  imageWidth: number | null;
  imageHeight: number | null;
  parentType: number | null;
  commentCount: number | null;
  likeCount: number | null;
}

interface Props {
  video: Video;
  showCommentCount: boolean;
  showLikeCount: boolean;
}

/** What a tap leads to, by the kind of content: a short video, a panorama, pictures. */
const TYPE_ICONS: Record<number, string> = {
  0: R.assetsImagesHomeHomeVideoPlayIcon,
  1: R.assetsImagesHomeHomeVideoVrIcon,
  2: R.assetsImagesHomeHomeVideoDetailIcon,
};

/** Landscape pictures get a square, all others 3 : 4. The height is known before the picture is. */
export function coverHeight({ imageWidth, imageHeight }: Pick<Video, 'imageWidth' | 'imageHeight'>) {
  // Half of what remains of the screen's width after two side margins of 16 and a gap of 8. On a
  // screen 375 wide with a scale of 1, this is (375 - 32 - 8) / 2 = 167.5.
  const width = (screen.width - 2 * w(16) - w(8)) / 2;
  // A missing or zero size counts as not landscape, and so does a square picture. With a width of
  // 167.5, a picture of 1600 x 900 gets a height of 167.5, and one of 900 x 900 about 223.
  const isLandscape = !!imageWidth && !!imageHeight && imageHeight < imageWidth;
  return isLandscape ? width : (width * 4) / 3;
}

/** The upper part of a card of the waterfall. */
export function HomeVideoItemWidget({ video, showCommentCount, showLikeCount }: Props) {
  const { imageUrl, parentType, commentCount, likeCount } = video;
  const backgroundColor = usePlaceholderColor();
  // Compared with null because 0 is a valid type. A type that is not in the table gives undefined
  // despite the declared `string`, and then no icon is drawn.
  const icon = parentType === null ? undefined : TYPE_ICONS[parentType];
  // Later children lie over earlier ones, so the shade has to come after the picture and before
  // the counts, whose light text it sets off.
  return (
    <View
      style={[
        styles.cover,
        { height: coverHeight(video), borderTopLeftRadius: w(8), borderTopRightRadius: w(8) },
      ]}
    >
      {NetworkImageUtil.loadImageCustomPlaceHolder(imageUrl, {
        placeHolderWidget: <View style={[styles.fill, { backgroundColor }]} />,
        useOriginImg: false,
        scaleType: ScaleType.scaleByWidth,
        targetWidth: 600,
      })}
      {icon && (
        <View style={{ position: 'absolute', top: w(8), right: w(8) }}>
          {ImageUtil.loadAssetImage(icon, { width: w(22), height: w(22) })}
        </View>
      )}
      {showCommentCount && (
        <LinearGradient colors={['#00000000', '#0000004D']} style={[styles.shade, { height: w(44) }]} />
      )}
      <View style={[styles.counts, { left: w(8), bottom: w(7), gap: w(10) }]}>
        {showCommentCount && <Count icon={R.assetsImagesHomeIcHomeVideoComment} count={commentCount} />}
        {showLikeCount && <Count icon={R.assetsImagesHomeIcHomeCollection} count={likeCount} />}
      </View>
    </View>
  );
}

const Count = ({ icon, count }: { icon: string; count: number | null }) => (
  <View style={[styles.count, { gap: w(3) }]}>
    {ImageUtil.loadAssetImage(icon, { width: w(12), height: w(12) })}
    <Text style={AppTheme.whCCite11}>{CommonUtil.transCommentNum(count)}</Text>
  </View>
);

/**
 * Built once, when the module loads. Sizes that go through `w` are therefore set inline during
 * rendering.
 */
const styles = StyleSheet.create({
  cover: { overflow: 'hidden' },
  fill: { flex: 1 },
  shade: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  counts: { position: 'absolute', flexDirection: 'row' },
  count: { flexDirection: 'row', alignItems: 'center' },
});
