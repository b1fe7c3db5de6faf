import { LinearGradient } from 'expo-linear-gradient';
import { Text, View } from 'react-native';

import { ExposureDetector } from '@/exposure/exposure_detector';
import type { ValueNotifier } from '@/platform/emitter';
import { scaledStyles, w } from '@/platform/screen';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { TouchWidget } from '@/vesk_base/widgets/buttons/touch_widgets';
import type { RollLiveItem } from '@/vesk_im/entity/live/roll_live_entity';

import { AppTheme } from '../../../res/theme/app_theme';
import { holderColor } from '../../../widgets/holder_color';
import { LittlePreview30sWidget } from './little_preview_30s_widget';
import { LiveBadge } from './live_badge';

interface Props {
  item: RollLiveItem;
  /** Whether the preview of the live stream may play now; null for a card that never plays one. */
  preview: ValueNotifier<boolean> | null;
  exposureKey: () => string;
  onExposure: () => void;
  onTap: () => void;
}

export function HomeLiveCard({ item, preview, exposureKey, onExposure, onTap }: Props) {
  const url = item.roomLiveMediaVO?.livePreview;
  return (
    <ExposureDetector exposureKey={exposureKey} onExposure={onExposure}>
      <TouchWidget borderRadius={w(8)} onTap={onTap}>
        <View style={styles.card}>
          {NetworkImageUtil.loadImageCustomPlaceHolder(item.media?.scaleImg, {
            placeHolderWidget: (
              <View style={[styles.holder, { backgroundColor: holderColor(item.media?.id) }]} />
            ),
          })}
          {preview && item.isLive && !!url && <LittlePreview30sWidget url={url} enabled={preview} />}
          <LinearGradient colors={['#00000000', '#0000004D']} style={styles.shade} />
          <Text numberOfLines={1} style={[AppTheme.white12, styles.title]}>
            {item.media?.title ?? ''}
          </Text>
          <LiveBadge item={item} />
        </View>
      </TouchWidget>
    </ExposureDetector>
  );
}

const styles = scaledStyles(() => ({
  card: { width: w(124), height: w(165), overflow: 'hidden', borderRadius: w(8), backgroundColor: '#E8EAED' },
  holder: { flex: 1 },
  shade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: w(56) },
  // The gradient alone is too light for a white title on a bright cover.
  title: {
    position: 'absolute',
    left: w(8),
    right: w(8),
    bottom: w(8),
    textShadowColor: '#00000099',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
}));
