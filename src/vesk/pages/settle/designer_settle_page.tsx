import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { BottomInset } from '@/vesk_base/widgets/bottom_inset';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { ProviderWidget, useSelector } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { ApplyStatus } from '../../entity/settle/designer_apply_entities';
import { AnimateDrawerContainer } from '../../widgets/animate_drawer_container';
import { MyDate } from '../../widgets/picker/my_date';
import { MyPicker } from '../../widgets/picker/my_picker';
import { Band } from './band';
import { CHOICES, DIRECTIONS, labelsOf } from './choices';
import { DesignerSettleVM } from './designer_settle_vm';
import { type Choosers, FormSections } from './form/form_sections';
import { DesignerMultipleChoiceWidget, DesignerShowBottomWidget } from './form/option_sheets';
import { RegionSheet } from './form/region_sheet';
import { SettleColors } from './settle_colors';
import { DesignerStatusWidget, TITLE } from './status/designer_status_widget';
import { DesignerSubmitDialog } from './status/designer_submit_dialog';
import { DesignerSubmitSuccess } from './status/designer_submit_success';
import { RejectWidget } from './status/reject_widget';
import { useFormValue } from './use_form';

/** The application to become a designer: its form, and the progress of the review. */
export class DesignerSettlePage extends BaseScaffoldState<{ applyId: number }> implements Choosers {
  private readonly model = new DesignerSettleVM(this.props.applyId);

  private get form() {
    return this.model.categoryEntity;
  }

  chooseBirthDate() {
    MyPicker.showDatePicker(date => this.form.updateEntityBirthDate(MyDate.format(date)), {
      start: '1900-01-01',
      end: MyDate.getNow(),
      current: this.form.birthDate || '1990-06-15',
    });
  }

  chooseRegion() {
    this.showDrawer(() => <RegionSheet form={this.form} />);
  }

  chooseOne(field: 'education' | 'workStatus') {
    const options = labelsOf(CHOICES[field]);
    this.showDrawer<string>(
      close => (
        <DesignerShowBottomWidget options={options} current={this.form.labelOf(field)} close={close} />
      ),
      label => this.form.updateChoice(field, label),
    );
  }

  chooseDirections() {
    const chosen = this.form.designDirectionList;
    this.showDrawer<string[]>(
      close => <DesignerMultipleChoiceWidget options={labelsOf(DIRECTIONS)} chosen={chosen} close={close} />,
      labels => labels.length > 0 && this.form.updateEntityDesignDirection(labels),
    );
  }

  private showDrawer<T>(
    build: (close: (result?: T) => void) => ReactNode,
    onResult?: (result: T) => unknown,
  ) {
    this.floatWidget<T>(
      close => <AnimateDrawerContainer color={SettleColors.dim}>{build(close)}</AnimateDrawerContainer>,
      { bgColor: null, afterPop: result => result !== null && onResult?.(result) },
    );
  }

  /** Opens the dialog after the reply, not when the overlay closes: the user or the timeout may close that before. */
  private async submit() {
    this.closeKeyboard();
    if (this.model.isSent || !this.model.validateInput()) return;
    this.showLoading();
    const isAccepted = await this.model.designerApply();
    this.hideLoading();
    if (!isAccepted || !this.mounted) return;
    this.floatWidget(() => <DesignerSubmitDialog onConfirm={() => NavigatorUtils.popUntil('/root')} />, {
      bgColor: SettleColors.dim,
    });
  }

  override buildAppBar() {
    return <BarOfStatusViews model={this.model} />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => void m.initData()}
        pageStatusFactory={new DefaultPageStatusFactory({ onRetry: () => void this.model.initData() })}
        builder={({ categoryEntity: form }) => (
          <>
            <DesignerStatusWidget onLeave={() => this.close()} />
            <ScrollView keyboardShouldPersistTaps="handled">
              <RejectWidget />
              {form.isShowForm && <FormSections choosers={this} />}
              {form.isEditableForm && <SubmitBar onTap={() => void this.submit()} />}
              {form.status === ApplyStatus.settledIn && <DesignerSubmitSuccess phone={form.phone} />}
              <BottomInset />
            </ScrollView>
          </>
        )}
      />
    );
  }
}

/** The app bar for the loading and error views. The loaded content brings its own header. */
const BarOfStatusViews = ({ model }: { model: DesignerSettleVM }) =>
  useSelector(model, it => it.data === null) && <VeskAppBar title={TITLE} />;

const SubmitBar = ({ onTap }: { onTap: () => void }) => (
  <>
    <Band height={16} />
    <View style={styles.submit}>
      <GradientBgButton
        title="提交申请"
        height={w(44)}
        enabled={useFormValue(it => it.submitButtonEnable)}
        onTap={onTap}
      />
    </View>
  </>
);

const styles = scaledStyles(() => ({ submit: { paddingHorizontal: w(16), paddingVertical: w(12) } }));
