import { Pressable, ScrollView, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { showDialog } from '@/vesk_base/widgets/dialogs/popups';
import { Saving } from '@/vesk_base/widgets/loading/saving';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { RefreshMineRoomEvent } from '../../../event/houses/estate_events';
import { AppTheme } from '../../../res/theme/app_theme';
import { MultipleChoiceChipWidget } from '../parts/choice_chips';
import type { AddRoomArg } from '../routes';
import { AddRoomVM } from './add_room_vm';
import { DigtialInputDialog } from './digtial_input_dialog';

/** Adds several rooms to a house at once. */
export class AddRoomPage extends BaseScaffoldState<{ arg: AddRoomArg }> {
  private readonly model = new AddRoomVM(this.props.arg.estateId, this.props.arg.roomNames);
  private readonly saving = new Saving(this);

  override buildAppBar() {
    return <VeskAppBar title="添加房间" />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        builder={m => (
          <ScrollView contentContainerStyle={styles.page}>
            <MultipleChoiceChipWidget
              choices={m.choices}
              selectedChoices={m.selection}
              chipStyle={styles.chip}
              onSelectionChanged={names => m.select(names)}
            />
            <Pressable
              accessibilityRole="button"
              style={styles.custom}
              onPress={() => void this.askForName()}
            >
              <Text style={AppTheme.grey6613}>+ 自定义</Text>
            </Pressable>
            <View style={styles.confirm}>
              <GradientBgButton
                title="确定"
                height={w(44)}
                enabled={m.selection.length > 0}
                onTap={() => void this.save()}
              />
            </View>
          </ScrollView>
        )}
      />
    );
  }

  private askForName() {
    // Ignores a second tap while the dialog fades out: it would add the name again and show the error for duplicates.
    let isDone = false;
    return showDialog(close => (
      <DigtialInputDialog
        onCancel={() => close()}
        onConfirm={text => {
          isDone ||= this.model.addCustomName(text);
          if (isDone) close();
        }}
      />
    ));
  }

  private async save() {
    const isAdded = await this.saving.run(() => this.model.postBatchInroom());
    if (isAdded) ToastUtil.showPositiveToast('添加成功');
    // The rooms were reloaded when the page closed, perhaps too early to include the new ones.
    if (!this.saving.isPageOpen) VeskApplication.eventBus.fire(new RefreshMineRoomEvent());
    else if (isAdded) this.close(true);
  }
}

const styles = scaledStyles(() => ({
  page: { padding: w(6) },
  chip: { margin: w(10) },
  custom: {
    height: w(33),
    alignSelf: 'flex-start',
    justifyContent: 'center',
    margin: w(10),
    paddingHorizontal: w(16),
    borderRadius: w(16),
    borderWidth: 1,
    borderColor: AppColors.greyEE,
  },
  confirm: { margin: w(10), marginTop: w(40) },
}));
