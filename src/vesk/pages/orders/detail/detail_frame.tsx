import type { ReactNode } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { ORDER_STATUS_NAMES, OrderStatus } from '../../../entity/orders/my_tab_order_info';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { GradientWidget } from './gradient_widget';
import type { GroupOrderDetailViewModel } from './group_order_detail_view_model';
import { lookOf } from './status_looks';

const BAR_HEIGHT = 44;

interface Props {
  model: GroupOrderDetailViewModel;
  onBack: () => void;
  /** Shown on the coloured band, right below the status. */
  goods: ReactNode;
  /** The other sections. */
  children: ReactNode;
}

/** Shows the order's status on a coloured band. When that scrolls away, the status appears in the app bar. */
export function DetailFrame({ model, onBack, goods, children }: Props) {
  const insets = useSafeAreaInsets();
  const status = model.data?.orderStatus ?? OrderStatus.all;
  const title = ORDER_STATUS_NAMES[status];
  const { image, colors } = lookOf(status);
  const pinnedHeight = insets.top + w(BAR_HEIGHT);
  return (
    <View style={styles.frame}>
      <StatusBar barStyle="light-content" />
      <GradientWidget colors={colors} style={styles.band} />
      <View style={[styles.bar, { marginTop: insets.top }]}>
        <Pressable accessibilityRole="button" accessibilityLabel="返回" onPress={onBack}>
          {ImageUtil.loadAssetImage(R.assetsImagesDigitalHomeIcBackWhite, { width: w(40), height: w(40) })}
        </Pressable>
        <BarTitle model={model} title={title} />
      </View>
      <ScrollView
        bounces={false}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => model.setAppBarOpacity(nativeEvent.contentOffset.y / pinnedHeight)}
      >
        <View style={styles.statusBand}>
          <View style={styles.status}>
            {image && ImageUtil.loadAssetImage(image, { width: w(32), height: w(32) })}
            <Text accessibilityRole="header" style={styles.statusText}>
              {title}
            </Text>
          </View>
        </View>
        {goods}
        <View style={[styles.sections, { paddingBottom: w(8) + insets.bottom }]}>{children}</View>
      </ScrollView>
    </View>
  );
}

function BarTitle({ model, title }: { model: GroupOrderDetailViewModel; title?: string }) {
  const opacity = useSelector(model, it => it.appBarOpacity);
  return (
    <Text aria-hidden style={[styles.title, { opacity }]}>
      {title}
    </Text>
  );
}

const styles = scaledStyles(() => ({
  frame: { flex: 1, backgroundColor: AppColors.greyF7 },
  band: { position: 'absolute', top: 0, left: 0, right: 0, height: w(164) },
  bar: { height: w(BAR_HEIGHT), flexDirection: 'row', alignItems: 'center', paddingRight: w(40) },
  title: { ...AppTheme.white18Med, flex: 1, textAlign: 'center' },
  statusBand: { height: w(60) },
  status: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: w(16) },
  statusText: { color: AppColors.white, fontSize: sp(24), fontWeight: FontWeightExt.medium },
  sections: { gap: w(8), paddingTop: w(8), backgroundColor: AppColors.greyF7 },
}));
