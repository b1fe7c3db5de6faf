import { View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { ErrorBoundary } from '@/platform/view/error_boundary';
import {
  DefaultPageStatusFactory,
  DefaultStatusPageError,
} from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { ScaledTabBar } from '@/vesk_base/widgets/tabs/scaled_tab_bar';
import { ServerUnderlineTabIndicator } from '@/vesk_base/widgets/tabs/server_underline_tab_indicator';
import { TabController } from '@/vesk_base/widgets/tabs/tab_controller';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';
import { VeskWebPage } from '@/vesk_webview/pages/vesk_web_page';

import { R } from '../../../res/r';
import type { ServiceDetailArg } from '../routes';
import { FilesTab } from './files_tab';
import { MyServiceDetailViewModel } from './my_service_detail_view_model';
import { OperationsTab } from './operations_tab';
import { VideosTab } from './videos_tab';

const TAB_TITLES = ['交付报告', '交付文件', '操作记录', '视频记录'];

/** The reports, files and records of a service. Only the selected tab is mounted. */
export class MyServiceDetailPage extends BaseScaffoldState<{ arg: ServiceDetailArg }> {
  private readonly model = new MyServiceDetailViewModel(this.props.arg.recordId);
  private readonly tabController = new TabController(TAB_TITLES.length);

  override get bgColor() {
    return AppColors.greyF7;
  }

  override initState() {
    this.addStop(this.tabController.addListener(() => this.update()));
  }

  override buildAppBar() {
    return (
      <View style={styles.bar}>
        <VeskAppBar title="服务详情" />
        <ScaledTabBar
          controller={this.tabController}
          labels={TAB_TITLES}
          labelStyle={{ color: AppColors.black11, fontSize: sp(14), fontWeight: 'bold' }}
          unselectedLabelStyle={{ color: AppColors.grey99, fontSize: sp(14) }}
          labelPadding={styles.tab}
          indicator={<ServerUnderlineTabIndicator thickness={w(3)} width={w(20)} />}
        />
      </View>
    );
  }

  override buildBody() {
    const { index } = this.tabController;
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => void m.initData()}
        builder={({ recordId }) => (
          <ErrorBoundary key={index} buildErrorView={retry => <DefaultStatusPageError onRetry={retry} />}>
            {index === 0 && <ReportTab model={this.model} />}
            {index === 1 && <FilesTab recordId={recordId} />}
            {index === 2 && <OperationsTab recordId={recordId} />}
            {index === 3 && <VideosTab recordId={recordId} />}
          </ErrorBoundary>
        )}
      />
    );
  }
}

function ReportTab({ model }: { model: MyServiceDetailViewModel }) {
  const { busy, idle, empty, data: url } = model;
  if (idle && url)
    return <VeskWebPage isEmbedded webConfig={{ url, appBar: false, statusBar: true, isDarkTheme: true }} />;
  if (busy) return new DefaultPageStatusFactory().fetchBusyStatusWidget();
  if (!empty) return <DefaultStatusPageError onRetry={() => void model.initData()} />;
  return (
    <CommonPageWrapper
      image={R.assetsImagesMineIcMineServeNoreport}
      text="您还没有任何数据~"
      state={ViewState.empty}
    />
  );
}

const styles = scaledStyles(() => ({
  bar: { backgroundColor: AppColors.white },
  tab: { width: w(375 / TAB_TITLES.length), height: w(40), alignItems: 'center' },
}));
