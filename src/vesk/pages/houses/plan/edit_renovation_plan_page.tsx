/*
 * Lets the user choose between no renovation plan and a plan with a date, and saves the choice for
 * an existing house. The model holds the input and `ProviderWidget` builds the form from it, with
 * the date row present just while there is a plan. Submitting checks the date, saves, and after a
 * success shows a toast, fires the refresh events and closes the page, in that order.
 */
import { View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { Saving } from '@/vesk_base/widgets/loading/saving';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { QueryEstateDetailEvent } from '../../../event/houses/estate_events';
import { RefreshMinePageEvent } from '../../../event/mine/refresh_events';
import { MyDate } from '../../../widgets/picker/my_date';
import { MyPicker } from '../../../widgets/picker/my_picker';
import { RenovationPlanType } from '../editor_types';
import { PlanChoice, RowDivider, SelectionRow } from '../parts/form_rows';
import type { RenovationPlanArg } from '../routes';
import { EditRenovationPlanVM } from './edit_renovation_plan_vm';

/** Edits whether and when a house is to be renovated. */
export class EditRenovationPlanPage extends BaseScaffoldState<{ arg: RenovationPlanArg }> {
  /**
   * `reformTime` is handed over for the edit type alone; for other types the model gets null, even
   * if the argument carries a time.
   */
  private readonly model = new EditRenovationPlanVM(
    this.props.arg.estateId,
    this.props.arg.planType === RenovationPlanType.edit ? this.props.arg.reformTime : null,
  );
  /**
   * One object for the life of the page, so that repeated presses of the button go through the
   * same instance.
   */
  private readonly saving = new Saving(this);

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    return <VeskAppBar title="编辑改造计划" />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        builder={m => (
          <View style={styles.form}>
            <PlanChoice hasPlan={m.hasPlan} onChange={it => m.setPlan(it)} />
            {m.hasPlan && (
              <>
                <RowDivider />
                <SelectionRow
                  label="日期"
                  isRequired
                  value={m.dateText}
                  placeholder="请选择改造时间"
                  onPress={() => this.pickDate()}
                />
              </>
            )}
            <View style={styles.button}>
              <GradientBgButton
                title="确定"
                height={w(44)}
                onTap={() => void this.editRenovationPlanSubmit()}
              />
            </View>
          </View>
        )}
      />
    );
  }

  /**
   * The selectable range starts at the present, as a renovation is planned ahead.
   */
  private pickDate() {
    const { model } = this;
    MyPicker.showDatePicker(date => model.setDate(date), {
      current: model.pickedDate,
      start: MyDate.getNow(),
    });
  }

  private async editRenovationPlanSubmit() {
    // Checked before `saving.run`, so a plan without a date never leads to a request.
    if (this.model.lacksDate) return ToastUtil.showNegativeToast('请选择改造计划时间');
    // Any falsy outcome ends here: the page stays open with its input, and neither the toast nor
    // the events follow.
    if (!(await this.saving.run(() => this.model.updateHouseInfo(), { waitsOn: true }))) return;
    ToastUtil.showPositiveToast('保存成功');
    VeskApplication.eventBus.fire(new RefreshMinePageEvent());
    VeskApplication.eventBus.fire(new QueryEstateDetailEvent());
    this.close(true);
  }
}

const styles = scaledStyles(() => ({
  form: { paddingTop: w(8) },
  button: { marginTop: w(32), marginHorizontal: w(16) },
}));
