import { type ComponentProps, memo, type ReactNode } from 'react';
import { ScrollView, View } from 'react-native';

import { scaledStyles, useScale, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';

import { DeleteType } from '../../../api/houses/relative_apis';
import type { EstateEntity } from '../../../entity/houses/estate_entity';
import { DigitalHomePageStatusFactory } from '../../../factory/digital_home_page_status_factory';
import { underAppBar } from '../../../factory/under_app_bar';
import { R } from '../../../res/r';
import { DigitalHomeServiceWidget } from '../../services/section/digital_home_service_widget';
import { HouseType } from '../editor_types';
import { DigitalFriendWidget } from '../relatives/digital_friend_widget';
import { FinishedInfoWidget } from '../rooms/finished_info_widget';
import type { DigitalHomeDetailArg } from '../routes';
import { DigitalHomeTabVM } from './digital_home_tab_vm';
import { familyStructureArgOf, renovationPlanArgOf } from './editor_args';
import { DigitalHomeHeaderDataBgWidget, MissingHeader } from './header_cards';
import { TitleBar, usePinnedHeaderHeight } from './title_bar';

/** The dashboard of one house. */
export class DigitalHomeDetailPage extends BaseState<{ arg: DigitalHomeDetailArg }> {
  private readonly model = new DigitalHomeTabVM(this.props.arg.estateId);

  override render() {
    const { estateId, isOwner } = this.props.arg;
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => void m.start()}
        pageStatusFactory={underAppBar(
          new DigitalHomePageStatusFactory({ onRetry: () => void this.model.load() }),
          { offlineTitle: '网络错误' },
        )}
        builder={m => (
          <Frame model={m} refreshHeader={this.buildRefreshView({ isPrimaryColor: false })}>
            {m.data ? this.buildHeader(m.data) : <MissingHeader onRetry={() => m.refresh()} />}
            <View style={styles.sections}>
              <DigitalFriendWidget
                estateId={estateId}
                relatives={m.friendList}
                onRetry={m.failed.has('relatives') ? () => m.friendListRequest() : undefined}
                membership={m.membership}
                onQuitGroup={id => this.quitGroup(id)}
                onRemoveRelative={id => m.deleteFriendRequest(id, DeleteType.remove)}
              />
              <DigitalHomeServiceWidget viewModel={m} />
              <Rooms estateId={estateId} isOwner={isOwner} />
            </View>
          </Frame>
        )}
      />
    );
  }

  private buildHeader(estate: EstateEntity) {
    return (
      <DigitalHomeHeaderDataBgWidget
        estate={estate}
        onEditHouse={() =>
          this.edit(estateEntity =>
            NavigatorUtils.push('/addEditHouseInfoPage', {
              params: { houseType: HouseType.edit, estateEntity },
            }),
          )
        }
        onEditFamily={() =>
          this.edit(it => NavigatorUtils.push('/familyStructure', { params: familyStructureArgOf(it) }))
        }
        onEditPlan={() =>
          this.edit(it => NavigatorUtils.push('/editRenovationPlanPage', { params: renovationPlanArgOf(it) }))
        }
      />
    );
  }

  private async edit(open: (house: EstateEntity) => unknown) {
    const { model } = this;
    const house = model.isOutdated ? await underLoading(model.latest()) : model.data;
    if (house && this.mounted) void open(house);
  }

  private async quitGroup(relativeId: number | null) {
    if (await this.model.deleteFriendRequest(relativeId, DeleteType.leave)) this.close();
  }
}

/** The largest part of the page. It loads its own data, so updates of the other sections need not rerender it. */
const Rooms = memo(function Rooms(props: ComponentProps<typeof FinishedInfoWidget>) {
  useScale();
  return <FinishedInfoWidget {...props} />;
});

/** A plain `ScrollView`: a virtualised list would unmount sections and lose their state. */
function Frame({
  model,
  refreshHeader,
  children,
}: {
  model: DigitalHomeTabVM;
  refreshHeader: ReactNode;
  children: ReactNode;
}) {
  const barHeight = usePinnedHeaderHeight();
  return (
    <View style={styles.page}>
      <View style={styles.background}>
        {ImageUtil.loadAssetImage(R.assetsImagesDigitalHomeBigitalHomeBgBigger, {
          width: w(375),
          height: w(260),
        })}
      </View>
      <TitleBar model={model} />
      <SmartRefresher
        controller={model.refreshController}
        header={refreshHeader}
        onRefresh={() => model.refresh()}
      >
        <ScrollView onScroll={event => model.setAppBarOpacity(event.nativeEvent.contentOffset.y / barHeight)}>
          {children}
        </ScrollView>
      </SmartRefresher>
    </View>
  );
}

const styles = scaledStyles(() => ({
  page: { flex: 1, backgroundColor: AppColors.greyF7 },
  background: { position: 'absolute' },
  sections: { marginTop: w(8), paddingBottom: w(136), backgroundColor: AppColors.greyF7 },
}));
