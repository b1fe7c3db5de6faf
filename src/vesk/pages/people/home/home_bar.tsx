import { Pressable, StyleSheet, Text, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { scaledStyles, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useRoute } from '@/vesk_base/widgets/scope';

import { OFFICIAL_ID } from '../../../entity/people/designer_home_entities';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { useUser } from '../../mine/use_user';
import type { DesignerHomeVM } from './designer_home_vm';
import { ramp, useHeaderLayout } from './header_layout';
import { OFFICIAL_NAME } from './official_introduction';
import { OwnerAvatar } from './owner_avatar';

/** The bar turns white over the last pixels before the header has scrolled away, when the header is white too. */
const SOLID_WITHIN = 8;

const arrow = (color: string) =>
  ImageUtil.loadAssetImage(R.assetsImagesMineDesignerHomeWhiteback, { width: w(32), height: w(32), color });

/** The fixed bar of a home page. Scrolling animates its layers without a re-render. */
export function HomeBar({ model, scrolled }: { model: DesignerHomeVM; scrolled: SharedValue<number> }) {
  const route = useRoute();
  const { top, barHeight, fadeDistance, collapse } = useHeaderLayout();
  const own = { nickName: useUser('name'), avatar: useUser('avatar') };
  const owner = model.isOwn ? own : model.info;
  const isOfficial = model.userId === OFFICIAL_ID;

  const ground = useAnimatedStyle(() => ({
    opacity: ramp(scrolled.get(), collapse - SOLID_WITHIN, collapse),
  }));
  const coming = useAnimatedStyle(() => ({ opacity: ramp(scrolled.get(), 0, fadeDistance) }));
  const going = useAnimatedStyle(() => ({ opacity: 1 - ramp(scrolled.get(), 0, fadeDistance) }));

  return (
    <View style={[styles.bar, { height: barHeight, paddingTop: top }]}>
      <StatusBar barStyle="light-content" />
      <Animated.View style={[styles.ground, ground]} />
      <Animated.View testID="home page title" style={[styles.title, coming]}>
        <OwnerAvatar isOfficial={isOfficial} url={owner?.avatar} size={w(30)} ring={1} />
        <Text accessibilityRole="header" numberOfLines={1} style={[AppTheme.black1116Med, styles.name]}>
          {isOfficial ? OFFICIAL_NAME : owner?.nickName}
        </Text>
      </Animated.View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="返回"
        hitSlop={w(8)}
        style={[styles.back, { top: (top + barHeight - w(32)) / 2 }]}
        onPress={() => void NavigatorUtils.maybePop(route)}
      >
        <Animated.View style={[styles.disc, going]} />
        {arrow(AppColors.white)}
        <Animated.View style={[StyleSheet.absoluteFill, coming]}>{arrow(AppColors.black)}</Animated.View>
      </Pressable>
    </View>
  );
}

const styles = scaledStyles(() => ({
  bar: { position: 'absolute', top: 0, left: 0, right: 0 },
  ground: { ...StyleSheet.absoluteFill, backgroundColor: AppColors.white },
  title: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: w(6),
    marginHorizontal: w(60),
  },
  name: { flexShrink: 1 },
  back: { position: 'absolute', left: w(16) },
  disc: { ...StyleSheet.absoluteFill, borderRadius: w(13), backgroundColor: '#00000033' },
}));
