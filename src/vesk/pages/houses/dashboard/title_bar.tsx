import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { useRoute } from '@/vesk_base/widgets/scope';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { IconButton } from '../../../widgets/icon';
import type { DigitalHomeTabVM } from './digital_home_tab_vm';

/** Height of the title bar, including the status bar. */
export const usePinnedHeaderHeight = () => useSafeAreaInsets().top + w(44);

export function TitleBar({ model }: { model: DigitalHomeTabVM }) {
  const route = useRoute();
  const height = usePinnedHeaderHeight();
  return (
    <View style={[styles.bar, { height }]}>
      <StatusBar barStyle="light-content" />
      <FadingBackground model={model}>
        {ImageUtil.loadAssetImage(R.assetsImagesDigitalHomeBigitalHomeBgSmall, {
          width: w(375),
          height,
          fit: 'cover',
        })}
      </FadingBackground>
      <View style={styles.row}>
        <IconButton
          name={R.assetsImagesDigitalHomeIcBackDigitalHomeDetail}
          size={40}
          label="返回"
          onPress={() => void NavigatorUtils.maybePop(route)}
        />
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {model.title}
        </Text>
      </View>
    </View>
  );
}

/** A component of its own, so that scrolling rerenders nothing else. */
function FadingBackground({ model, children }: { model: DigitalHomeTabVM; children: ReactNode }) {
  const opacity = useSelector(model, it => it.appBarOpacity);
  return (
    <View testID="title-background" style={[StyleSheet.absoluteFill, { opacity }]}>
      {children}
    </View>
  );
}

const styles = scaledStyles(() => ({
  bar: { justifyContent: 'flex-end' },
  row: { height: w(44), flexDirection: 'row', alignItems: 'center', paddingRight: w(40) },
  title: { ...AppTheme.white18Med, flex: 1, textAlign: 'center' },
}));
