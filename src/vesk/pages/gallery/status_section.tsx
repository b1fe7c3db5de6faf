import { Pressable, Text, View } from 'react-native';

import { w } from '@/platform/screen';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { DigitalHomePageStatusFactory } from '../../factory/digital_home_page_status_factory';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { ListEmptyWidget, ListLoadingWidget } from '../../widgets/status/list_status_widgets';
import { CaseDetailPageStatusFactory } from '../cases/case_detail_page_status_factory';
import { HomePageStatusFactory } from '../home/home_skeleton';
import { OrderPageStatusFactory, SendOrderPageStatusFactory } from '../orders/parts/status_factories';
import { BottomStorePageStatusFactory, DesignTopicPageStatusFactory } from '../topics/status_factories';
import type { GallerySection } from './gallery_section';

const options = { onRetry: () => ToastUtil.show('重试') };

const FACTORIES = {
  首页: new HomePageStatusFactory(options),
  商品: new BottomStorePageStatusFactory(options),
  案例: new CaseDetailPageStatusFactory(options),
  专题: new DesignTopicPageStatusFactory(options),
  数字家: new DigitalHomePageStatusFactory(options),
  订单: new OrderPageStatusFactory(options),
  选订单: new SendOrderPageStatusFactory(options),
};

const STATES = {
  忙: 'fetchBusyStatusWidget',
  空: 'fetchEmptyStatusWidget',
  错: 'fetchErrorStatusWidget',
  断网: 'fetchNetExceptionStatusWidget',
} as const;

/** The views that replace a page's content while it loads, is empty or has failed. Each one opens over this page. */
export const statusSection: GallerySection = {
  title: 'Status views',
  samples: [
    ...Object.entries(FACTORIES).map(([name, factory]) => ({
      title: name,
      build: () => (
        <View style={{ flexDirection: 'row', gap: w(24) }}>
          {Object.entries(STATES).map(([state, method]) => (
            <Pressable
              key={state}
              accessibilityRole="button"
              accessibilityLabel={name + state}
              onPress={() =>
                NavigatorUtils.pushRoute('/status', () => factory[method](), { seeThrough: true })
              }
            >
              <Text style={AppTheme.theme16}>{state}</Text>
            </Pressable>
          ))}
        </View>
      ),
    })),
    { title: 'List, loading', build: () => <ListLoadingWidget /> },
    {
      title: 'List, empty',
      build: () => (
        <ListEmptyWidget imagePath={R.assetsImagesHomeGroupBuyingMyBuyingNodata} text="您还没有拼购订单哦" />
      ),
    },
  ],
};
