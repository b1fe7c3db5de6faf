import { FlashList } from '@shopify/flash-list';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import type { LifecycleState } from '@/platform/app/app_life_types';
import { LogUtil } from '@/platform/log_util';
import { inWindow, scaledStyles, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { BasePureWidgetState } from '@/vesk_base/widgets/base_pure_widget_state';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { BuildingSiteListEntity } from '../../entity/sites/build_site_list_entity';
import { underAppBar } from '../../factory/under_app_bar';
import { R } from '../../res/r';
import { GdLocationUtils } from '../../utils/gd_location_utils';
import { BuildingSiteListVM } from './building_site_list_vm';
import { ItemBuildingSiteListWidget } from './item_building_site_list_widget';

const openSite = ({ id, estateVO }: BuildingSiteListEntity) =>
  void NavigatorUtils.push('/buildingSiteDetailPage', {
    params: { id, estateName: estateVO?.housingEstate ?? '' },
  });

/** The sites near the user. The location permission has been requested before this page opens. */
export class BuildingSiteListPage extends BasePureWidgetState<{ title: string }> {
  private readonly model = new BuildingSiteListVM();
  private isDialogRefused = false;
  /** True while the location permission is being checked, so that no second dialog opens above the first. */
  private isChecking = false;
  private hasReport = false;

  override initState() {
    this.model.enter();
  }

  override initData() {
    const location = GdLocationUtils.instance;
    this.addStop(
      location.listenerLocation(report => {
        location.endLocation();
        this.hasReport = true;
        if (!('errorCode' in report)) this.model.setCurrentPlace(report);
      }),
    );
    return this.checkPermission();
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state === 'resumed') void this.checkPermission();
  }

  override didPushNext() {
    super.didPushNext();
    this.model.presence.stop();
  }

  override didPopNext() {
    super.didPopNext();
    this.model.presence.start();
  }

  private async checkPermission() {
    if (this.isChecking || this.hasReport) return;
    this.isChecking = true;
    const location = GdLocationUtils.instance;
    try {
      if (!(await location.isHaveLocationPermission())) return;
      const isServiceOn = await location.requestGpsPermission();
      if (!this.mounted) return;
      if (isServiceOn) void location.statLocation();
      else if (!this.isDialogRefused) await this.showLocationDialog();
    } catch (error) {
      LogUtil.e(error);
    } finally {
      this.isChecking = false;
    }
  }

  private async showLocationDialog() {
    const question = {
      title: '开启手机的定位权限后，可以查看就近的施工现场',
      determine: '前往开启',
      cancel: '暂不开启',
      mustAnswer: true,
    };
    if (await askToConfirm(question)) GdLocationUtils.instance.openGpsSetting();
    else this.isDialogRefused = true;
  }

  override buildBody() {
    const load = () => void this.model.initData();
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={load}
        pageStatusFactory={underAppBar(new DefaultPageStatusFactory({ onRetry: load }), {
          title: this.props.title,
        })}
        builder={() => (
          <View style={styles.page}>
            <View>
              <LinearGradient colors={['#DDF5F4', AppColors.greyF7]} style={StyleSheet.absoluteFill} />
              <VeskAppBar title={this.props.title} backgroundColor="#FFFFFF00" />
            </View>
            <View style={styles.corner}>
              {ImageUtil.loadAssetImage(R.assetsImagesBuildingSiteBuildingSiteVideoIcon, {
                width: w(80),
                height: w(80),
              })}
            </View>
            <SafeAreaInsetsContext.Consumer>
              {insets => this.buildListView(insets?.bottom ?? 0)}
            </SafeAreaInsetsContext.Consumer>
          </View>
        )}
      />
    );
  }

  private buildListView(bottomInset: number) {
    const { model } = this;
    return (
      <SmartRefresher
        controller={model.refreshController}
        onRefresh={() => model.refresh()}
        onLoading={() => model.loadMore()}
        footer={this.buildLoadMoreView({ loadStyle: 'showWhenLoading', noDataText: '' })}
      >
        <FlashList
          data={model.list}
          extraData={inWindow(model.refreshCount)}
          numColumns={2}
          keyExtractor={(site, index) => String(site.id ?? `at ${index}`)}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{
            paddingHorizontal: w(7.5),
            paddingTop: w(12),
            paddingBottom: bottomInset + w(11),
          }}
          renderItem={({ item }) => (
            <View style={styles.cell}>
              <ItemBuildingSiteListWidget site={item} onTap={() => openSite(item)} />
            </View>
          )}
        />
      </SmartRefresher>
    );
  }
}

const styles = scaledStyles(() => ({
  page: { flex: 1, backgroundColor: AppColors.greyF7 },
  corner: { position: 'absolute', top: 0, right: 0, pointerEvents: 'none' },
  cell: { paddingHorizontal: w(4.5), paddingBottom: w(9) },
}));
