import { LinearGradient } from 'expo-linear-gradient';
import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { TouchWidget } from '@/vesk_base/widgets/buttons/touch_widgets';
import { SvgaLoop } from '@/vesk_base/widgets/pictures/svga_view';
import type { RollLiveItem } from '@/vesk_im/entity/live/roll_live_entity';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { holderColor } from '../../../widgets/holder_color';
import { LiveBadge } from '../live/live_badge';

/** A live room or a replay in the live list. */
export function LiveListItemWidget({ item, onTap }: { item: RollLiveItem; onTap: () => void }) {
  const { id, scaleImg, title, anchor } = item.media ?? {};
  const picture = { useOriginImg: false, scaleType: ScaleType.scaleByWidth };
  return (
    <TouchWidget borderRadius={w(8)} onTap={onTap}>
      <View style={styles.card}>
        <View style={styles.cover}>
          {NetworkImageUtil.loadImageCustomPlaceHolder(scaleImg, {
            ...picture,
            targetWidth: 720,
            placeHolderWidget: <View style={[styles.fill, { backgroundColor: holderColor(id) }]} />,
          })}
          <LinearGradient colors={['#00000000', '#00000080']} style={styles.band} />
          <View style={styles.host}>
            <View style={styles.avatar}>
              {NetworkImageUtil.loadImageCustomPlaceHolder(anchor?.avatar, { ...picture, targetWidth: 72 })}
            </View>
            <Text numberOfLines={1} style={[AppTheme.white12, styles.fill]}>
              {anchor?.name ?? ''}
            </Text>
          </View>
          {item.isLive && (
            <View style={styles.likes}>
              <SvgaLoop path={R.assetsImagesHomeLiveListLike} width={w(36)} height={w(72)} fit="contain" />
            </View>
          )}
          <LiveBadge item={item} isInList />
        </View>
        <Text numberOfLines={1} style={[AppTheme.grey3313, styles.title]}>
          {title ?? ''}
        </Text>
      </View>
    </TouchWidget>
  );
}

const styles = scaledStyles(() => ({
  card: { height: w(263), borderRadius: w(8), overflow: 'hidden', backgroundColor: AppColors.white },
  cover: { height: w(229) },
  fill: { flex: 1 },
  band: { position: 'absolute', left: 0, right: 0, bottom: 0, height: w(64) },
  host: {
    position: 'absolute',
    left: w(8),
    right: w(44),
    bottom: w(8),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(5),
  },
  avatar: {
    width: w(20),
    height: w(20),
    borderRadius: w(10),
    overflow: 'hidden',
    backgroundColor: '#E8EAED',
  },
  likes: { position: 'absolute', right: w(4), bottom: w(4) },
  title: { height: w(34), lineHeight: w(34), paddingHorizontal: w(8) },
}));
