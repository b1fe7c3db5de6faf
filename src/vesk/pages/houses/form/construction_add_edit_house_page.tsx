import { Text } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { askToDiscard } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { Saving } from '@/vesk_base/widgets/loading/saving';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { confirmNewHouse } from '../../../api/houses/make_house';
import { RefreshMinePageEvent } from '../../../event/mine/refresh_events';
import { AppTheme } from '../../../res/theme/app_theme';
import { ConstructionHouseType } from '../editor_types';
import type { ConstructionAddEditHouseInfoArg } from '../routes';
import { ContructionHouseVM } from './contruction_house_vm';
import { trackFormOpened } from './house_analytics';
import { HouseForm } from './house_form';

/** Adds or edits the house that a service is ordered for. */
export class ConstructionAddEditHousePage extends BaseScaffoldState<{
  arg: ConstructionAddEditHouseInfoArg;
}> {
  private readonly isAdd = this.props.arg.houseType === ConstructionHouseType.add;
  private readonly model = new ContructionHouseVM(this.isAdd ? null : this.props.arg.estateEntity);
  private readonly saving = new Saving(this);

  override initState() {
    trackFormOpened(this.props.arg.addHomeSource);
  }

  override buildAppBar() {
    return <VeskAppBar title={this.isAdd ? '创建房屋信息' : '编辑房屋'} onBack={() => void this.leave()} />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        builder={m => (
          <HouseForm
            model={m}
            edition="construction"
            header={
              this.props.arg.showServiceTip && <Text style={styles.tip}>请告诉我们，服务房屋的信息</Text>
            }
            saveButton={<GradientBgButton title="确定" height={w(44)} onTap={() => void this.save()} />}
          />
        )}
      />
    );
  }

  private async leave() {
    if (!this.model.mustAskToLeave || (await askToDiscard('确认放弃保存资料？'))) this.close();
  }

  private async save() {
    const { model, saving } = this;
    const { problem } = model;
    if (problem) return ToastUtil.showNegativeToast(problem);
    const isSaved = this.isAdd
      ? (await saving.run(() => model.addHouseInfo())) !== null
      : await saving.run(() => model.updateHouseInfo());
    if (!isSaved) return;
    // From now on, the same input creates another house. Not if the user has left the page: unaware that the house was
    // added, they may enter it again.
    if (saving.isPageOpen) confirmNewHouse();
    VeskApplication.eventBus.fire(new RefreshMinePageEvent());
    this.close(this.isAdd || {});
  }
}

const styles = scaledStyles(() => ({
  tip: {
    ...AppTheme.theme13,
    paddingVertical: w(10),
    paddingHorizontal: w(16),
    backgroundColor: `${AppColors.theme}1A`,
  },
}));
