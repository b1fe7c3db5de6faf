/*
 * Draws the top of the "mine" tab: the header that scrolls with the page, the blurred backdrop
 * behind it, and the bar that replaces the header after scrolling. The name and the small avatars
 * come from `useUser`, while the address of the blurred picture is passed in from the model's
 * `personInfo`. The bar is mounted all the time, and only its opacity and its reaction to touches
 * follow the scroll position that the model has turned into `floatAppbarOpacity`.
 */
import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { Platform, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { clamp } from '@/platform/clamp';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { RoundHeaderWidget } from '@/vesk_base/widgets/small_widgets';

import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { useUser } from '../use_user';
import { openOwnHomePage, openSettings } from './mine_actions';
import type { MineViewModel } from './mine_view_model';

/**
 * Two press areas lie side by side and are not nested, so a tap on the settings icon does not also
 * open the home page. The person's area has `flex: 1` and takes all the width that the icon
 * leaves, so the empty space after the name belongs to it. Both actions check the sign-in
 * themselves, and the header can therefore be shown to a visitor.
 */
export const MineHeader = () => (
  <View style={styles.header}>
    <Pressable accessibilityRole="button" style={styles.person} onPress={openOwnHomePage}>
      <Avatar size={64} ring={2} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {useUser('name')}
        </Text>
        <View style={styles.link}>
          <Text style={styles.linkText}>点击查看个人主页</Text>
          <Icon name={R.assetsImagesMineMineIconArrowRight} size={8} color={AppColors.white} />
        </View>
      </View>
    </Pressable>
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="设置"
      style={styles.settings}
      onPress={openSettings}
    >
      <Icon name={R.assetsImagesMineDesignerHomeSettings} size={21} color={AppColors.white} />
    </Pressable>
  </View>
);

/**
 * Width in pixels of the picture to blur. On iOS, expo-image's `blurRadius` counts the picture's own pixels, so a large
 * photo would stay sharp.
 */
const BLURRED_WIDTH = Platform.OS === 'android' ? 1440 : 360;

/** The user's avatar, blurred, behind the top of the page. */
export const BlurAvatar = ({ url }: { url: string | null | undefined }) => (
  <View style={styles.backdrop}>
    {!!url && (
      <Image
        source={ImageUtil.formatAndKeepRatioScaleByWidth2Webp(url, BLURRED_WIDTH)}
        accessibilityLabel=""
        blurRadius={16}
        contentFit="cover"
        style={styles.blurred}
      />
    )}
    <View style={[StyleSheet.absoluteFill, styles.veil]} />
  </View>
);

/** The bar that fades in as the header scrolls away. */
export const FloatingAppBar = ({ model }: { model: MineViewModel }) => (
  <Fading model={model}>
    <BlurAvatar url={model.personInfo?.avatar} />
    <View style={[styles.barRow, { marginTop: useSafeAreaInsets().top }]}>
      <Avatar size={28} ring={1} />
      <Text numberOfLines={1} style={styles.barName}>
        {useUser('name')}
      </Text>
    </View>
  </Fading>
);

/** A component of its own, so that scrolling re-renders nothing else. */
function Fading({ model, children }: { model: MineViewModel; children: ReactNode }) {
  // Clamping inside the selector makes positions beyond the range equal: 1.3 and 1.7 both give 1,
  // so the selected value stays the same while the page scrolls on. At 0.99 touches still pass
  // through the bar to the header below it, and from 1 on the bar takes them. Screen readers skip
  // it at any opacity, since it only repeats the avatar and name of the header.
  const opacity = useSelector(model, it => clamp(it.floatAppbarOpacity, 0, 1));
  return (
    <View aria-hidden style={[styles.bar, { opacity, pointerEvents: opacity < 1 ? 'none' : 'auto' }]}>
      {children}
    </View>
  );
}

/**
 * Scales `size` and `ring` itself, so callers pass plain design sizes: `size={64}` becomes `w(64)`
 * here, and a value already scaled would be scaled twice. Without a stored avatar the URL is an
 * empty string.
 */
const Avatar = ({ size, ring }: { size: number; ring: number }) => (
  <RoundHeaderWidget
    url={useUser('avatar') ?? ''}
    size={w(size)}
    borderWidth={w(ring)}
    borderColor={AppColors.white}
  />
);

/**
 * `bar` sets no height. Its backdrop is placed absolutely and adds none, so the row decides it
 * together with the margin for the safe area, and `overflow` cuts the backdrop of `w(254)` down to
 * that strip.
 */
const styles = scaledStyles(() => ({
  header: { flexDirection: 'row', alignItems: 'center', marginTop: w(52), marginBottom: w(16) },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: w(8), paddingLeft: w(16) },
  texts: { gap: w(4) },
  name: { maxWidth: w(180), color: AppColors.white, fontSize: sp(20), fontWeight: FontWeightExt.medium },
  link: { flexDirection: 'row', alignItems: 'center', gap: w(2) },
  linkText: { color: AppColors.white80, fontSize: sp(12) },
  settings: { paddingVertical: w(10), paddingHorizontal: w(20) },
  backdrop: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: w(254),
    overflow: 'hidden',
    backgroundColor: AppColors.theme,
  },
  // Larger than its container, because browsers fade out the edges of a blurred picture.
  blurred: { position: 'absolute', top: w(-32), left: w(-32), right: w(-32), bottom: w(-32) },
  veil: { backgroundColor: '#0000004D' },
  bar: { position: 'absolute', top: 0, left: 0, right: 0, overflow: 'hidden' },
  barRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(4),
    paddingHorizontal: w(16),
    paddingVertical: w(8),
  },
  barName: { flexShrink: 1, color: AppColors.white, fontSize: sp(14), fontWeight: FontWeightExt.medium },
}));
