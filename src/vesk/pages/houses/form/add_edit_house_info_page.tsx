import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { askToDiscard } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { Saving } from '@/vesk_base/widgets/loading/saving';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { confirmNewHouse } from '../../../api/houses/make_house';
import {
  ChangeEstateEvent,
  OnlyQueryEstateListEvent,
  QueryEstateDetailEvent,
} from '../../../event/houses/estate_events';
import { RefreshMinePageEvent } from '../../../event/mine/refresh_events';
import { R } from '../../../res/r';
import { IconButton } from '../../../widgets/icon';
import { HouseType, StructureType } from '../editor_types';
import { StepHeader } from '../parts/step_header';
import type { AddEditHouseInfoArg } from '../routes';
import { DigtialGradientBtn } from './digtial_gradient_btn';
import { EditAddHouseVM } from './edit_add_house_vm';
import { FROM_MINE, trackFormOpened } from './house_analytics';
import { HouseForm } from './house_form';

/** The house form of the digital home: the first step of adding a house, or the editor of an existing one. */
export class AddEditHouseInfoPage extends BaseScaffoldState<{ arg: AddEditHouseInfoArg }> {
  private readonly isAdd = this.props.arg.houseType === HouseType.add;
  private readonly model = new EditAddHouseVM(this.isAdd ? null : this.props.arg.estateEntity);
  private readonly saving = new Saving(this);

  override get bgColor() {
    return AppColors.greyF7;
  }

  override initState() {
    trackFormOpened(FROM_MINE);
  }

  override buildAppBar() {
    const leave = () => void this.leave();
    if (!this.isAdd)
      return <VeskAppBar title={this.model.isLocked ? '房屋信息' : '编辑房屋'} onBack={leave} />;
    const back = (
      <IconButton name={R.assetsImagesDigitalHomeIcBackWhite} size={40} label="返回" onPress={leave} />
    );
    return <StepHeader title="创建房屋" step={1} leading={back} />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        builder={m => <HouseForm model={m} edition="home" saveButton={this.buildSaveButton()} />}
      />
    );
  }

  private buildSaveButton() {
    const save = () => void this.save();
    if (this.isAdd)
      return <DigtialGradientBtn title="下一步" content="（点击下一步即创建了房屋信息）" onTap={save} />;
    return this.model.isLocked ? null : <DigtialGradientBtn title="确定" onTap={save} />;
  }

  private async leave() {
    const isNew = this.isAdd && this.model.newHouseId === null;
    const title = isNew ? '确认放弃创建房屋？' : '确认放弃编辑？';
    if (!this.model.mustAskToLeave || (await askToDiscard(title, { mustAnswer: !this.isAdd }))) this.close();
  }

  private async save() {
    const { problem } = this.model;
    if (problem) ToastUtil.showNegativeToast(problem);
    else if (this.isAdd) await this.addHouseInfo();
    else await this.updateHouseInfo();
  }

  private async addHouseInfo() {
    const isNew = this.model.newHouseId === null;
    const estateId = await this.saving.run(() => this.model.addHouseInfo());
    if (estateId === null) return;
    confirmNewHouse();
    this.model.isEdited = false;
    VeskApplication.eventBus.fire(new ChangeEstateEvent(estateId));
    VeskApplication.eventBus.fire(new RefreshMinePageEvent());
    ToastUtil.showPositiveToast(isNew ? '创建成功' : '保存成功');
    if (!this.saving.isPageOpen) return;

    const params = { structureType: StructureType.add, estateId, standalone: false };
    const isSaved = await NavigatorUtils.push('/familyStructure', { params });
    // Null if the user has come back from the second step with the back button: then this page stays open.
    if (isSaved !== null) this.close(isSaved || null);
  }

  private async updateHouseInfo() {
    if (!(await this.saving.run(() => this.model.updateHouseInfo()))) return;
    ToastUtil.showPositiveToast('保存成功');
    VeskApplication.eventBus.fire(new QueryEstateDetailEvent());
    VeskApplication.eventBus.fire(new RefreshMinePageEvent());
    VeskApplication.eventBus.fire(new OnlyQueryEstateListEvent());
    this.close(true);
  }
}
