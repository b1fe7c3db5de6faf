import { View } from 'react-native';

import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import { ScaledTabBar } from '@/vesk_base/widgets/tabs/scaled_tab_bar';
import { ScaledTabView } from '@/vesk_base/widgets/tabs/scaled_tab_view';
import { ServerUnderlineTabIndicator } from '@/vesk_base/widgets/tabs/server_underline_tab_indicator';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { LiveListArg } from '../routes';
import { LiveListItemPage } from './live_list_item_page';
import { LiveListVm } from './live_list_vm';

/** All public live rooms and replays, a tab for each kind. */
export class LiveListPage extends BaseScaffoldState<{ arg: LiveListArg | null }> {
  private readonly model = new LiveListVm();

  override get bgColor() {
    return '#F5F6F7';
  }

  override buildAppBar() {
    return <VeskAppBar title="直播" />;
  }

  override buildBody() {
    return <LoadedView model={this.model} builder={model => this.buildTabs(model)} />;
  }

  private buildTabs(model: LiveListVm) {
    const types = model.list.flatMap(({ type }) => type ?? []);
    return (
      <ScaledTabView
        length={model.list.length}
        initialIndex={model.indexOf(this.props.arg?.liveType ?? -1)}
        renderTabBar={controller => (
          <View style={{ backgroundColor: AppColors.white }}>
            <ScaledTabBar
              controller={controller}
              labels={model.list.map(({ name }) => name ?? '')}
              canDrag={false}
              labelStyle={{ fontSize: sp(16), color: AppColors.black11, fontWeight: FontWeightExt.medium }}
              unselectedLabelStyle={{ fontSize: sp(13), color: AppColors.grey66 }}
              labelPadding={{ paddingHorizontal: w(16), height: w(40) }}
              indicator={<ServerUnderlineTabIndicator thickness={w(3)} width={16} />}
            />
          </View>
        )}
        renderPage={index => <LiveListItemPage type={model.list[index]?.type ?? -1} types={types} />}
      />
    );
  }
}
