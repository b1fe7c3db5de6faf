import { View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';

import { R } from '../../res/r';
import { ListEmptyWidget, ListLoadingWidget } from '../../widgets/status/list_status_widgets';

const Empty = (props: { imagePath: string; text: string }) => (
  <View style={styles.empty}>
    <ListEmptyWidget {...props} />
  </View>
);

export class GroupBuyingPageStatusFactory extends DefaultPageStatusFactory {
  override fetchBusyStatusWidget() {
    return <ListLoadingWidget />;
  }

  override fetchEmptyStatusWidget() {
    return <Empty imagePath={R.assetsImagesHomeGroupBuyingMyBuyingNodata} text="您还没有拼购订单哦" />;
  }
}

export class GroupBuyingRecommendPageStatusFactory extends GroupBuyingPageStatusFactory {
  override fetchEmptyStatusWidget() {
    return <Empty imagePath={R.assetsImagesHomeGroupBuyingRecommendNodata} text="没有更多商品了~" />;
  }
}

const styles = scaledStyles(() => ({
  empty: { flex: 1, paddingTop: w(120), backgroundColor: AppColors.white },
}));
