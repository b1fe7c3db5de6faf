import { FlashList } from '@shopify/flash-list';
import { ScrollView, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { R as BaseR } from '@/vesk_base/res/r';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';
import { DrawerContainer } from '@/vesk_base/widgets/dialogs/drawer_container';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { AppTheme } from '../../../res/theme/app_theme';
import { TryAgain } from '../../../widgets/status/try_again';
import { CaseItemWidget } from '../case_item_widget';
import type { SpecialDetailPageArg } from '../routes';
import { openTopicGoods } from '../topic_links';
import { BottomStorePage } from './bottom_store_page';
import type { LoadedGoods } from './bottom_store_vm';
import { StoreItemWidget } from './goods_items';
import { ProductPreviewWidget } from './product_preview_widget';
import { consult, openBanner } from './special_actions';
import { SpecialBottomBar } from './special_bottom_bar';
import { SpecialVM } from './special_vm';

const GREY = '#F5F6F6';

/** One design topic with its goods and cases. */
export class SpecialDetailPage extends BaseScaffoldState<{ arg: SpecialDetailPageArg }> {
  private readonly model = new SpecialVM(this.props.arg.id);
  private isDrawerOpen = false;

  override get bgColor() {
    return GREY;
  }

  private openDrawer() {
    if (this.isDrawerOpen) return;
    this.isDrawerOpen = true;
    const { designTopicId: id, goods } = this.model;
    const arg = { id, page: goods.page, storeList: goods.list };
    this.floatWidget<LoadedGoods>(
      close => (
        <DrawerContainer>
          <BottomStorePage arg={arg} close={close} />
        </DrawerContainer>
      ),
      {
        afterPop: result => {
          this.isDrawerOpen = false;
          if (result) this.model.refreshStoreList(result.storeList, result.page);
        },
      },
    );
  }

  override buildAppBar() {
    const { name, reason } = this.props.arg;
    return <VeskAppBar title={name} subtitle={reason} subtitleColor={AppColors.grey33} />;
  }

  override buildBody() {
    const load = () => void this.model.requestApi();
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={load}
        pageStatusFactory={new DefaultPageStatusFactory({ onRetry: load })}
        builder={model => (
          <>
            <SmartRefresher
              controller={model.cases.controller}
              onLoading={() => model.loadMoreCaseList()}
              footer={this.buildFooter()}
              style={styles.content}
            >
              <FlashList
                data={model.cases.list}
                keyExtractor={({ id }, index) => String(id ?? `at ${index}`)}
                showsVerticalScrollIndicator={false}
                ListHeaderComponent={this.buildHeader(model)}
                ListEmptyComponent={
                  model.cases.hasFailed ? <TryAgain onRetry={() => model.loadMoreCaseList()} /> : <NoCases />
                }
                renderItem={({ item }) => <CaseItemWidget entity={item} />}
              />
            </SmartRefresher>
            <SpecialBottomBar
              goodsCount={model.goods.total}
              onGoods={() => this.openDrawer()}
              onConsult={() => consult(model.specialDetail, this.props.arg)}
            />
          </>
        )}
      />
    );
  }

  private buildFooter() {
    return this.buildLoadMoreView({ loadStyle: 'hideAlways', noDataText: '' });
  }

  private buildHeader(model: SpecialVM) {
    const { bannerList, specialDetail, goods } = model;
    return (
      <View>
        <View style={styles.swiper}>
          {model.hasDetailFailed && <TryAgain style={styles.whole} onRetry={() => model.retryDetail()} />}
          {bannerList.length > 0 && (
            <ProductPreviewWidget
              previewItems={bannerList}
              onTap={index => openBanner(model, index, this.props.arg.name)}
            />
          )}
        </View>
        <View style={styles.card}>
          <Text style={styles.remark}>{specialDetail && (specialDetail.remark ?? '暂无')}</Text>
        </View>
        {goods.list.length > 0 && (
          <View style={styles.goods}>
            <SectionTitle title="商品" />
            <SmartRefresher
              controller={goods.controller}
              onLoading={() => model.loadMoreStoreList()}
              footer={this.buildFooter()}
            >
              <ScrollView
                testID="topic goods"
                horizontal
                showsHorizontalScrollIndicator={false}
                contentContainerStyle={styles.goodsRow}
              >
                {goods.list.map((it, index) => (
                  <StoreItemWidget
                    key={it.id ?? `at ${index}`}
                    entity={it}
                    onTap={() => openTopicGoods(it)}
                  />
                ))}
              </ScrollView>
            </SmartRefresher>
          </View>
        )}
        {!goods.list.length && goods.hasFailed && (
          <>
            <SectionTitle title="商品" />
            <TryAgain onRetry={() => model.loadMoreStoreList()} />
          </>
        )}
        <SectionTitle title="案例" />
      </View>
    );
  }
}

const SectionTitle = ({ title }: { title: string }) => (
  <>
    <View style={styles.band} />
    <Text accessibilityRole="header" style={[AppTheme.black1121Med, styles.title]}>
      {title}
    </Text>
  </>
);

const NoCases = () => (
  <View style={styles.noCases}>
    <CommonPageWrapper
      image={BaseR.libAssetsStateEmptyNoData}
      package="vesk_base"
      text="暂无案例"
      state={ViewState.empty}
    />
  </View>
);

const styles = scaledStyles(() => ({
  content: { backgroundColor: AppColors.white },
  swiper: { height: w(375) },
  whole: { flex: 1 },
  card: {
    marginTop: w(-20),
    padding: w(16),
    borderTopLeftRadius: w(12),
    borderTopRightRadius: w(12),
    backgroundColor: AppColors.white,
  },
  remark: { color: AppColors.grey99, fontSize: sp(14), lineHeight: sp(14) * 1.6 },
  band: { height: w(8), backgroundColor: GREY },
  title: { marginTop: w(12), marginHorizontal: w(16), lineHeight: w(25) },
  goods: { height: w(146) },
  goodsRow: { alignItems: 'center', height: w(101), paddingLeft: w(16) },
  noCases: { height: w(220), paddingBottom: w(12) },
}));
