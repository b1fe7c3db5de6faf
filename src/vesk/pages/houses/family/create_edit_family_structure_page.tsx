import { Fragment } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { askToDiscard } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { Saving } from '@/vesk_base/widgets/loading/saving';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { BottomBar } from '../../../widgets/bottom_bar';
import { IconButton } from '../../../widgets/icon';
import { StructureType } from '../editor_types';
import { MultipleChoiceChipWidget } from '../parts/choice_chips';
import { RowDivider } from '../parts/form_rows';
import { StepHeader } from '../parts/step_header';
import type { FamilyStructureArg } from '../routes';
import { CreateEditFalimyStructureVM, type OptionGroup } from './create_edit_falimy_structure_vm';

const GROUPS: [OptionGroup, title: string][] = [
  ['liveConditionsList', '居住情况'],
  ['livePositionList', '居住定位'],
  ['memberAgeList', '成员年龄'],
];

/** Edits who lives in a house, and how. */
export class CreateEditFamilyStructurePage extends BaseScaffoldState<{ arg: FamilyStructureArg }> {
  private readonly isEdit = this.props.arg.structureType === StructureType.edit;
  private readonly model = new CreateEditFalimyStructureVM(this.props.arg, this.isEdit);
  private readonly saving = new Saving(this);

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    if (this.isEdit) return <VeskAppBar title="编辑家庭结构" />;
    if (this.props.arg.standalone) return <VeskAppBar title="完善家庭结构" />;
    const close = (
      <IconButton
        name={R.assetsImagesCommonIcCloseBlack}
        size={40}
        label="关闭"
        onPress={() => void this.giveUp()}
      />
    );
    return <StepHeader title="家庭结构" step={2} leading={close} />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => void m.getFamilyStructure()}
        pageStatusFactory={new DefaultPageStatusFactory()}
        builder={m => (
          <>
            <Groups model={m} />
            <BottomBar>
              <GradientBgButton title="完成" height={w(44)} onTap={() => void this.save()} />
            </BottomBar>
          </>
        )}
      />
    );
  }

  private async giveUp() {
    if (!this.model.isDirty || (await askToDiscard('确认放弃编辑？'))) this.close(false);
  }

  private async save() {
    const { model } = this;
    if (!model.canSave) return model.getFamilyStructure();
    if (!(await this.saving.run(() => model.createEditFamilyStructure(), { waitsOn: true }))) return;
    this.close(true);
    ToastUtil.showPositiveToast('保存成功');
  }
}

const Groups = ({ model }: { model: CreateEditFalimyStructureVM }) => (
  <ScrollView contentContainerStyle={styles.groups}>
    {GROUPS.map(([group, title], index) => (
      <Fragment key={group}>
        {index > 0 && <RowDivider />}
        <View style={styles.group}>
          <Text style={AppTheme.black1114Med}>{title}</Text>
          <MultipleChoiceChipWidget
            choices={model.choicesOf(group)}
            selectedChoices={model.selected[group]}
            style={styles.chips}
            chipStyle={styles.chip}
            onSelectionChanged={names => model.select(group, names)}
          />
        </View>
      </Fragment>
    ))}
  </ScrollView>
);

const styles = scaledStyles(() => ({
  groups: { paddingVertical: w(8) },
  group: { paddingVertical: w(16), paddingLeft: w(16), backgroundColor: AppColors.white },
  chips: { columnGap: w(11) },
  chip: { width: w(107), marginTop: w(12), paddingHorizontal: w(6) },
}));
