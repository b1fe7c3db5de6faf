import { FlashList } from '@shopify/flash-list';
import { Pressable, Text, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { scaledStyles, screen, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';

import type { SpecialStoreEntity } from '../../../entity/topics/design_entities';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { IconButton } from '../../../widgets/icon';
import { BottomStorePageStatusFactory } from '../status_factories';
import { openTopicGoods } from '../topic_links';
import { type BottomStorePageArg, BottomStoreVM, type LoadedGoods } from './bottom_store_vm';
import { BOTTOM_STORE_ITEM_HEIGHT, BottomStoreItem } from './goods_items';

const TITLE_HEIGHT = 52;
/** Up to this many goods, the drawer is only as high as its content. */
const FITTING = 5;

/** The drawer with all goods of a topic. */
export class BottomStorePage extends BaseState<{
  arg: BottomStorePageArg;
  close: (goods: LoadedGoods) => void;
}> {
  private readonly model = new BottomStoreVM(this.props.arg);

  override get isPageObserver() {
    return false;
  }

  private readonly goBackPage = () =>
    this.props.close({ storeList: this.model.storeList, page: this.model.page });

  private openGoods(goods: SpecialStoreEntity) {
    this.goBackPage();
    openTopicGoods(goods);
  }

  override render() {
    const check = () => void this.model.initData();
    return (
      <View style={styles.layer}>
        <ProviderWidget
          model={this.model}
          onModelReady={check}
          pageStatusFactory={new BottomStorePageStatusFactory({ onRetry: check })}
          builder={() => (
            <>
              <Pressable accessible={false} tabIndex={-1} style={styles.above} onPress={this.goBackPage} />
              <SafeAreaInsetsContext.Consumer>
                {insets => this.buildPanel(w(16) + (insets?.bottom ?? 0))}
              </SafeAreaInsetsContext.Consumer>
            </>
          )}
        />
      </View>
    );
  }

  private buildPanel(bottomRoom: number) {
    const { model } = this;
    const atOpening = this.props.arg.storeList.length;
    const height =
      atOpening > FITTING ? w(590) : w(BOTTOM_STORE_ITEM_HEIGHT * atOpening + TITLE_HEIGHT) + bottomRoom;
    const hasMore = model.refreshController.loadStatus !== 'noMore';
    return (
      <View role="dialog" aria-modal style={[styles.panel, { height }]}>
        <View style={styles.bar}>
          <Text accessibilityRole="header" style={[AppTheme.black1116BoldPingFangSC, styles.title]}>
            推荐商品
          </Text>
          <IconButton
            label="关闭"
            name={R.assetsImagesHomeIcCancelBlack}
            size={27}
            hitSlop={w(10)}
            onPress={this.goBackPage}
          />
        </View>
        <SmartRefresher
          controller={model.refreshController}
          onLoading={hasMore ? () => model.loadMoreStoreList() : undefined}
          footer={this.buildLoadMoreView({ loadStyle: 'hideAlways', noDataText: '' })}
        >
          <FlashList
            data={model.storeList}
            keyExtractor={({ id }, index) => String(id ?? `at ${index}`)}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={{ paddingBottom: model.storeList.length < FITTING ? 0 : bottomRoom }}
            renderItem={({ item }) => <BottomStoreItem entity={item} onTap={() => this.openGoods(item)} />}
          />
        </SmartRefresher>
      </View>
    );
  }
}

const styles = scaledStyles(() => ({
  layer: { width: screen.width, height: screen.height },
  above: { flex: 1, minHeight: w(44), cursor: 'auto' },
  panel: {
    flexShrink: 1,
    overflow: 'hidden',
    borderTopLeftRadius: w(8),
    borderTopRightRadius: w(8),
    backgroundColor: AppColors.white,
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: w(TITLE_HEIGHT),
    paddingLeft: w(48),
    paddingRight: w(16),
    borderBottomWidth: 0.5,
    borderBottomColor: '#EBEBEB',
  },
  title: { flex: 1, textAlign: 'center' },
}));
