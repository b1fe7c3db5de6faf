import { FlashList } from '@shopify/flash-list';
import { View } from 'react-native';

import { h } from '@/platform/screen';
import { DefaultStatusPageEmpty } from '@/vesk_base/factory/default_page_status_factory';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { Global } from '../../../config/global';
import type { DesignInfo } from '../../../entity/home/design_info';
import { openProductPage } from '../../../utils/open_product_page';
import { DesignItem } from './design_item';
import { DesignVM } from './design_vm';

/** The designers' products. */
export class DesignPage extends BaseScaffoldState {
  private readonly model = new DesignVM();

  private readonly open = ({ id }: DesignInfo) =>
    openProductPage(id!, { categoryId: Global.getCommonConfig()?.explosiveProductIds ?? undefined });

  override buildAppBar() {
    return <VeskAppBar title="设计产品" />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        builder={model => (
          <SmartRefresher
            controller={model.refreshController}
            footer={this.buildLoadMoreView()}
            onRefresh={() => model.loadListData()}
            onLoading={() => model.loadMore()}
          >
            <FlashList
              data={model.list}
              numColumns={2}
              keyExtractor={({ id }, index) => String(id ?? `at ${index}`)}
              ListEmptyComponent={
                <View style={{ height: h(560) }}>
                  <DefaultStatusPageEmpty />
                </View>
              }
              renderItem={({ item, index }) => (
                <DesignItem index={index} info={item} onTap={() => this.open(item)} />
              )}
            />
          </SmartRefresher>
        )}
      />
    );
  }
}
