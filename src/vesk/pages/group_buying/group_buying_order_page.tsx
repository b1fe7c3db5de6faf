/*
 * Lays out a collapsing header above a block of fixed text, inside a pull-to-refresh container.
 * The page class only supplies the body, and the hooks live in `Sample`, since React does not
 * allow them in class methods. A pull ends at once, because the refresh callback does nothing but
 * report completion to the controller that the refresher itself was given.
 */
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, screen, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { R as BaseR } from '@/vesk_base/res/r';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { RefreshController } from '@/vesk_base/view_model/refresh_controller';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';

import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import {
  CollapsingAppBar,
  FlexibleHeaderBackground,
} from '../../widgets/collapsing_app_bar/collapsing_app_bar';

const TEXT =
  '其他内容，其他内容其他内容，其他内容其他内容，其他内容其他内容，其他内容其他内容，其他内容其他内容，其他内容';

/** A sample page for the order of a group buy. It neither loads nor orders anything. */
export class GroupBuyingOrderPage extends BaseScaffoldState {
  override buildBody() {
    return <Sample />;
  }
}

function Sample() {
  // Height of the collapsed bar: the status bar inset plus 44 design pixels. With an inset of 47
  // and a scale of 1 that is 91.
  const toolbarHeight = useSafeAreaInsets().top + w(44);
  const [controller] = useState(() => new RefreshController());
  // Runs on unmount. Keeping the controller in state ensures that the instance disposed here is
  // the one the refresher used.
  useEffect(() => () => controller.dispose(), [controller]);
  // The text is at least as tall as the screen without the collapsed bar, for example 800 - 91 =
  // 709, so even a short text fills the space below that bar.
  return (
    <SmartRefresher controller={controller} onRefresh={() => controller.refreshCompleted()}>
      <CollapsingAppBar
        expandedHeight={w(275)}
        toolbarHeight={toolbarHeight}
        customBgIcon={BaseR.libAssetsIcAppBarBg}
        customWidget={
          <View style={styles.bar}>
            <Text style={AppTheme.white16}>customWidget</Text>
          </View>
        }
        flexibleSpace={<FlexibleHeaderBackground collapseMode="pin" background={<Header />} />}
      >
        <Text style={[styles.text, { minHeight: screen.height - toolbarHeight }]}>{TEXT}</Text>
      </CollapsingAppBar>
    </SmartRefresher>
  );
}

/**
 * The picture is 164 design pixels high and the address card starts at 140, so the card covers the
 * picture's lowest 24 and continues below it.
 */
const Header = () => (
  <View style={styles.header}>
    {ImageUtil.loadAssetImage(R.assetsImagesMineGroupBuyingOrderSuccessBg, {
      width: '100%',
      height: w(164),
      fit: 'fill',
    })}
    <View style={styles.address}>
      <Text style={AppTheme.grey3316}>收货地址：张三 13800000000</Text>
      <Text style={AppTheme.grey9914}>浙江省杭州市西湖区示例路1号</Text>
    </View>
  </View>
);

const styles = scaledStyles(() => ({
  bar: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: AppColors.red },
  header: { height: 200, backgroundColor: AppColors.green },
  address: {
    position: 'absolute',
    top: w(140),
    left: w(16),
    right: w(16),
    height: w(84),
    justifyContent: 'center',
    gap: w(6),
    paddingHorizontal: w(16),
    borderRadius: w(8),
    backgroundColor: AppColors.white,
    boxShadow: '0 2px 8px #00000014',
  },
  text: { ...AppTheme.grey3314, padding: w(16) },
}));
