import { Pressable, StyleSheet, Text, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';
import { BusySpinner } from '@/vesk_base/widgets/buttons/busy_spinner';
import { type OnTap, usePress, working } from '@/vesk_base/widgets/buttons/use_press';

import { OFFICIAL_ID } from '../../../entity/people/designer_home_entities';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { showChangeBgBottomSheet } from './change_background_sheet';
import type { DesignerHomeVM } from './designer_home_vm';
import { PAGE_GROUND, ramp, TOOLBAR_HEIGHT, useHeaderLayout } from './header_layout';
import { editProfile, sendMessage } from './home_actions';
import { OwnerAvatar } from './owner_avatar';

interface Props {
  model: DesignerHomeVM;
  isShowSendMsg: boolean;
  scrolled: SharedValue<number>;
}

/** The picture at the top of a home page, with the owner's avatar. It fades to white as it goes under the bar. */
export function HomeHeader({ model, isShowSendMsg, scrolled }: Props) {
  const { headerHeight, collapse } = useHeaderLayout();
  const fadeStart = collapse - TOOLBAR_HEIGHT;
  const fade = useAnimatedStyle(() => ({ opacity: 1 - ramp(scrolled.get(), fadeStart, collapse) }));
  const { info, isOwn, backgroundImage } = model;
  const isOfficial = model.userId === OFFICIAL_ID;
  const packaged = isOfficial ? R.assetsImagesMineTrvBgImage : R.assetsImagesMineDesignerHomeLoadfailed;
  const fallback = ImageUtil.loadAssetImage(packaged, {
    width: '100%',
    height: '100%',
    fit: 'cover',
  });

  return (
    <View style={[styles.header, { height: headerHeight }]}>
      <Animated.View style={[StyleSheet.absoluteFill, fade]}>
        <View testID="home page background" style={styles.picture}>
          {backgroundImage
            ? NetworkImageUtil.loadNetworkImage(backgroundImage, {
                ...ofWidth(1440),
                customHolderWidget: fallback,
                customErrorWidget: fallback,
              })
            : fallback}
        </View>
        <View style={styles.panel} />
        {isOwn && <BackgroundButton onChange={() => model.updateBgImage()} />}
        <View style={styles.avatar}>
          <OwnerAvatar isOfficial={isOfficial} url={info?.avatar} size={w(70)} ring={w(1.5)} />
          {!isOfficial && <GenderBadge isMan={info?.gender === 1} />}
        </View>
        {isOwn ? (
          <Action
            icon={R.assetsImagesMineDesignerHomeEdit}
            title="编辑资料"
            onPress={() => void editProfile(model)}
          />
        ) : (
          isShowSendMsg && (
            <Action
              icon={R.assetsImagesMineDesignerHomeSend}
              title="发私信"
              onPress={() => sendMessage(model)}
            />
          )
        )}
      </Animated.View>
    </View>
  );
}

/** Covers the background picture, and opens a sheet to change it. */
function BackgroundButton({ onChange }: { onChange: OnTap }) {
  const { isWorking, tap } = usePress(onChange);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="背景图"
      {...working(isWorking)}
      style={styles.picture}
      onPress={() => showChangeBgBottomSheet(tap)}
    >
      {isWorking && <BusySpinner size={w(28)} color={AppColors.white} dims />}
    </Pressable>
  );
}

const GenderBadge = ({ isMan }: { isMan: boolean }) => (
  <View accessible accessibilityRole="image" accessibilityLabel={isMan ? '男' : '女'} style={styles.gender}>
    {ImageUtil.loadAssetImage(
      isMan ? R.assetsImagesMineDesignerHomeMan : R.assetsImagesMineDesignerHomeWoman,
      {
        width: w(15),
        height: w(15),
      },
    )}
  </View>
);

const Action = ({ icon, title, onPress }: { icon: string; title: string; onPress: () => void }) => (
  <Pressable accessibilityRole="button" style={styles.action} onPress={onPress}>
    {ImageUtil.loadAssetImage(icon, { width: w(14), height: w(14) })}
    <Text style={AppTheme.grey3313}>{title}</Text>
  </Pressable>
);

const styles = scaledStyles(() => ({
  header: { overflow: 'hidden', backgroundColor: AppColors.white },
  picture: { position: 'absolute', left: 0, right: 0, height: w(200) },
  panel: {
    ...StyleSheet.absoluteFill,
    top: w(148),
    borderTopLeftRadius: w(20),
    borderTopRightRadius: w(20),
    backgroundColor: PAGE_GROUND,
  },
  avatar: { position: 'absolute', left: w(16), bottom: w(16) },
  gender: { position: 'absolute', right: w(3), bottom: w(3) },
  action: {
    position: 'absolute',
    right: w(16),
    bottom: w(16),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(4),
    height: w(30),
    paddingHorizontal: w(12),
    borderWidth: 0.5,
    borderColor: AppColors.greyCC,
    borderRadius: w(6),
    backgroundColor: AppColors.white,
  },
}));
