/*
 * Draws one site of the list as a card: a cover picture with a badge, then the estate, a summary
 * of the house and the current stage. It holds no state and hands taps to the caller. Missing data
 * leaves its place blank and does not move the rest.
 */
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import type { BuildingSiteListEntity } from '../../entity/sites/build_site_list_entity';
import { R } from '../../res/r';
import { SitePicture } from '../progress/media_parts';

export function ItemBuildingSiteListWidget({
  site,
  onTap,
}: {
  site: BuildingSiteListEntity;
  onTap: () => void;
}) {
  // A missing hot counts as 0. The check on projectStageName below uses a double negation because
  // an empty string would otherwise be rendered outside a Text, which React Native rejects.
  const { isLive, hot, estateVO, thumbnail, projectStageName } = site;
  // The same flag picks the icon and both texts of the badge, so a live site counts people
  // watching now and any other site people who have watched.
  const icon = isLive
    ? R.assetsImagesBuildingSiteBuildingSiteLiveIcon
    : R.assetsImagesBuildingSiteBuildingSitePlaybackIcon;
  return (
    <Pressable accessibilityRole="button" onPress={onTap} style={styles.card}>
      <View style={styles.cover}>
        <SitePicture url={thumbnail} targetWidth={1440} />
        <View style={styles.badge}>
          {ImageUtil.loadAssetImage(icon, { width: w(12), height: w(12) })}
          <Text style={styles.badgeText}>{isLive ? '直播中' : '回放'}</Text>
          <View style={styles.divider} />
          <Text style={styles.badgeText}>{`${hot ?? 0}${isLive ? '人观看' : '人看过'}`}</Text>
        </View>
      </View>
      <Text numberOfLines={1} style={[styles.line, styles.estate]}>
        {estateVO?.housingEstate}
      </Text>
      <Text numberOfLines={1} style={[styles.line, styles.summary]}>
        {estateVO?.getLiveInfo()}
      </Text>
      {!!projectStageName && (
        <View style={styles.stage}>
          <Text numberOfLines={1} style={styles.stageText}>
            {projectStageName}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

/**
 * The card has a fixed height, and the texts below the cover are placed absolutely from the card's
 * top: the cover ends at 128, and the lines start at 136, 160 and 182. Changing the cover's height
 * therefore means moving all three.
 */
const styles = scaledStyles(() => ({
  card: { height: w(212), borderRadius: w(8), overflow: 'hidden', backgroundColor: AppColors.white },
  cover: { height: w(128), padding: w(8), alignItems: 'flex-start' },
  badge: {
    minHeight: w(21.5),
    paddingHorizontal: w(8),
    borderRadius: w(11),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(4),
    backgroundColor: '#00000066',
  },
  badgeText: { color: AppColors.white, fontSize: sp(10) },
  divider: { width: w(0.5), height: w(9), backgroundColor: AppColors.white },
  line: { position: 'absolute', left: w(8), right: w(8) },
  estate: { top: w(136), color: AppColors.black11, fontSize: sp(14), fontWeight: FontWeightExt.medium },
  summary: { top: w(160), color: AppColors.grey99, fontSize: sp(11) },
  stage: {
    position: 'absolute',
    top: w(182),
    left: w(8),
    maxWidth: w(155),
    paddingHorizontal: w(5),
    paddingVertical: w(2),
    borderWidth: 0.5,
    borderRadius: w(3),
    borderColor: AppColors.theme,
  },
  stageText: { color: AppColors.theme, fontSize: sp(10) },
}));
