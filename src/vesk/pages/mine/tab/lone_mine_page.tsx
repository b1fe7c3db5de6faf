import { BaseState } from '@/vesk_base/widgets/base_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import { Global } from '../../../config/global';
import { RootTab, RootViewModel } from '../../../view_model/root_view_model';
import { MinePage } from './mine_page';

/** The "mine" tab as a separate page, for links. Without the root page, it loads the number of unpaid orders itself. */
export class LoneMinePage extends BaseState {
  private readonly model = new RootViewModel();

  override initData() {
    if (Global.isLoginUserAccount()) void this.model.getOrderNum();
  }

  override render() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => m.changeIndex(RootTab.mine)}
        builder={() => <MinePage />}
      />
    );
  }
}
