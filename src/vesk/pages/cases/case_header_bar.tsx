/*
 * Lays two bars over the top of a case: one with white icons that take the taps, and above it a
 * white layer with the author and dark icons that fades in as the page scrolls. The upper layer
 * ignores touches and is hidden from screen readers, so the buttons beneath it handle back and
 * share at every scroll position. Both layers use the same `bar` style and top inset, which keeps
 * their icons aligned.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { clamp } from '@/platform/clamp';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';

import type { CaseDetailsEntity } from '../../entity/cases/case_entities';
import { R } from '../../res/r';
import { Icon, IconButton } from '../../widgets/icon';
import { RingedAvatar } from '../comments/comment_parts';
import { PICTURE_SIZE } from './case_pictures';

const HEIGHT = 44;

interface Props {
  details: CaseDetailsEntity;
  /** How far the page has been scrolled, in points. */
  scrolled: SharedValue<number>;
  onBack: () => void;
  onShare: () => void;
}

/** The title bar of a case: transparent over the pictures, and white once they have scrolled away. */
export function CaseHeaderBar({ details, scrolled, onBack, onShare }: Props) {
  const { top } = useSafeAreaInsets();
  // The scroll distance over which the white layer fades in: `PICTURE_SIZE` less the height of the
  // bar and the top inset. If `way` is 300, a scroll of 150 gives an opacity of 0.5.
  const way = w(PICTURE_SIZE - HEIGHT) - top;
  // The style reads the shared value itself, so the bar follows the scroll without a new React
  // render. `clamp` holds the opacity at 1 once the scroll has gone beyond `way`.
  const fading = useAnimatedStyle(() => ({ opacity: clamp(scrolled.get() / way, 0, 1) }));
  return (
    <View style={styles.place}>
      <View style={[styles.bar, { marginTop: top }]}>
        <IconButton
          label="返回"
          size={32}
          hitSlop={w(6)}
          name={R.assetsImagesHomeIcHomeCaseDetailsWhiteBack}
          onPress={onBack}
        />
        <IconButton
          label="分享"
          size={32}
          hitSlop={w(6)}
          name={R.assetsImagesHomeIcHomeCaseDetailsWhiteShare}
          onPress={onShare}
        />
      </View>
      <Animated.View aria-hidden style={[StyleSheet.absoluteFill, styles.white, { paddingTop: top }, fading]}>
        <View style={styles.bar}>
          <Icon name={R.assetsImagesHomeIcHomeCaseDetailsBlackBack} size={32} />
          <View style={styles.author}>
            <RingedAvatar url={details.authorAvatar} size={w(24)} />
            <Text numberOfLines={1} style={styles.name}>
              {details.authorNickname}
            </Text>
          </View>
          <Icon name={R.assetsImagesHomeIcHomeCaseDetailsBlackShare} size={32} />
        </View>
      </Animated.View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  place: { position: 'absolute', top: 0, left: 0, right: 0 },
  white: { backgroundColor: AppColors.white, pointerEvents: 'none' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: w(12),
    height: w(HEIGHT),
    paddingHorizontal: w(12),
  },
  author: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: w(12) },
  name: { flexShrink: 1, fontSize: sp(14), fontWeight: FontWeightExt.medium, color: AppColors.grey33 },
}));
