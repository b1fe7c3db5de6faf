/*
 * Shows whether notifications are permitted and leads to where the user can change that. The model
 * reads the permission when it is ready and again when the app resumes, and it notifies only if
 * the value differs from the one shown.
 */
import { ScrollView } from 'react-native';

import type { LifecycleState } from '@/platform/app/app_life_types';
import { AppColors } from '@/vesk_base/res/app_colors';
import { vGap } from '@/vesk_base/res/gaps';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { SetNotificationViewModel } from './set_notification_view_model';
import { LinkRow } from './setting_row';

export class SetNotificationPage extends BaseScaffoldState {
  private readonly model = new SetNotificationViewModel();

  override get bgColor() {
    return AppColors.greyF7;
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    // The user can change the permission in the system's settings while the app is in the
    // background, so the value read earlier may be out of date.
    if (state === 'resumed') void this.model.checkNotificationPermission();
  }

  override buildAppBar() {
    return <VeskAppBar title="新消息设置" />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => void m.checkNotificationPermission()}
        builder={m => (
          <ScrollView>
            {vGap(8)}
            <LinkRow
              title="新消息通知"
              value={m.notifyEnabled ? '去关闭' : '去开启'}
              onTap={() => void m.openSettings()}
            />
          </ScrollView>
        )}
      />
    );
  }
}
