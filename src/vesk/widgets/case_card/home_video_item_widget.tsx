import { StyleSheet, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { CommonUtil } from '@/vesk_base/utils/common_util';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

import { ListVideo } from '../../entity/cases/design_video_entity';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { holderColor } from '../holder_color';
import { Icon } from '../icon';
import { coverHeight } from './case_card_size';

const KIND_ICONS: Record<number, string | undefined> = {
  [ListVideo.shortVideo]: R.assetsImagesHomeHomeVideoPlayIcon,
  [ListVideo.panorama]: R.assetsImagesHomeHomeVideoVrIcon,
  [ListVideo.imgAndContent]: R.assetsImagesHomeHomeVideoDetailIcon,
};

interface Props {
  video: ListVideo;
  showCommentCount: boolean;
  showLikeCount: boolean;
}

/** The cover of a case, with its kind and its counters. */
export function HomeVideoItemWidget({ video, showCommentCount, showLikeCount }: Props) {
  const { imageUrl, parentType } = video;
  const icon = KIND_ICONS[parentType ?? -1];
  const holder = <View style={[styles.fill, { backgroundColor: holderColor(video.id) }]} />;
  return (
    <View style={[styles.cover, { height: coverHeight(video) }]}>
      {imageUrl
        ? NetworkImageUtil.loadNetworkImage(imageUrl, {
            width: '100%',
            height: '100%',
            useOriginImg: false,
            scaleType: ScaleType.scaleByWidth,
            targetWidth: 600,
            customHolderWidget: holder,
          })
        : holder}
      {icon && (
        <View style={styles.kind}>
          <Icon name={icon} size={22} />
        </View>
      )}
      {showCommentCount && <View style={styles.shade} />}
      <View style={styles.counts}>
        {showCommentCount && <Count icon={R.assetsImagesHomeIcHomeVideoComment} value={video.commentCount} />}
        {showLikeCount && <Count icon={R.assetsImagesHomeIcHomeCollection} value={video.likeCount} />}
      </View>
    </View>
  );
}

const Count = ({ icon, value }: { icon: string; value: number | null }) => (
  <View style={styles.count}>
    <Icon name={icon} size={14} />
    <Text style={AppTheme.whCCite11}>{CommonUtil.transCommentNum(value)}</Text>
  </View>
);

const styles = scaledStyles(() => ({
  fill: { width: '100%', height: '100%' },
  cover: { overflow: 'hidden' },
  kind: { position: 'absolute', top: w(8), right: w(8) },
  // An inset shadow instead of a gradient view, which would have to measure itself before it draws.
  shade: {
    ...StyleSheet.absoluteFill,
    boxShadow: 'inset 0 -44px 28px -26px #00000066',
    pointerEvents: 'none',
  },
  counts: { position: 'absolute', left: w(8), bottom: w(7), flexDirection: 'row', gap: w(10) },
  count: { flexDirection: 'row', alignItems: 'center', gap: w(3) },
}));
