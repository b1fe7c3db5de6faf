import { FlatList } from 'react-native';

import { onReturn } from '@/platform/app/on_return';
import { inWindow, scaledStyles, w } from '@/platform/screen';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { PagedList } from '@/vesk_base/widgets/refresh/paged_list';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';
import { BindCompleteEvent } from '@/vesk_webview/event/web_events';

import type { DeviceResEntity } from '../../../entity/cameras/device_res_entity';
import { pushDeviceDetail } from '../push_device_detail';
import { MyDeviceListItemWidget } from './my_device_list_item_widget';
import { MyDeviceViewModel } from './my_device_view_model';

export class MyDevicePage extends BaseScaffoldState {
  private readonly model = new MyDeviceViewModel();

  override initState() {
    this.on(BindCompleteEvent, () => this.model.refresh());
    // Cameras may have gone offline meanwhile: some building sites cut the power at night.
    this.addStop(onReturn(() => this.model.refreshQuietly()));
    this.on(NetworkReturnedEvent, () => this.model.retryFailedRefresh());
  }

  private async pushDetail(device: DeviceResEntity, index: number) {
    const result = await pushDeviceDetail(device, index, (...it) => this.model.updateDeviceName(...it));
    if (result === false || !this.mounted) return;
    this.showLoading();
    await this.model.refresh();
    this.hideLoading();
  }

  override buildAppBar() {
    return <VeskAppBar title="我的设备" />;
  }

  override buildBody() {
    return (
      <PagedList
        model={this.model}
        emptyText="您暂时还没有相关设备~"
        isWhole
        reachesBottom
        style={styles.page}
        builder={m => (
          <FlatList
            data={m.list}
            extraData={inWindow(m.refreshCount)}
            keyExtractor={(it, index) => String(it.id ?? `at ${index}`)}
            contentContainerStyle={styles.list}
            renderItem={({ item, index }) => (
              <MyDeviceListItemWidget device={item} onTap={() => void this.pushDetail(item, index)} />
            )}
          />
        )}
      />
    );
  }
}

const styles = scaledStyles(() => ({
  page: { backgroundColor: AppColors.greyF7 },
  list: { gap: w(12), paddingHorizontal: w(16), paddingTop: w(12), paddingBottom: w(34) },
}));
