/*
 * Lets the user edit a camera's name and closes with the new name once the model has accepted it.
 * The text lives in the model: each change goes through the formatters to `setName`, and the field
 * shows `m.name` again. Saving starts from the app bar.
 */
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { allowOnly, limitLength, plainLetters } from '@/vesk_base/utils/text_formatters';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { AppTheme } from '../../../res/theme/app_theme';
import type { DeviceDetailArg } from '../device_detail_arg';
import { DecorationLiveEditDeviceNameViewModel } from './decoration_live_edit_device_name_view_model';

// Removes the line break that the Enter key inserts in a browser. On phones, this key does nothing.
const FORMATTERS = [plainLetters, allowOnly(/[^\n]/), limitLength(40)];

export class DecorationLiveEditDeviceNamePage extends BaseScaffoldState<{ arg: DeviceDetailArg }> {
  /**
   * Must stay above `firstSelection`, whose initial value reads the name from this model; fields
   * are initialised in the order they are written.
   */
  private readonly model = new DecorationLiveEditDeviceNameViewModel(this.props.arg);

  /**
   * Puts the cursor at the end when the page opens, since browsers put it at the start. Undefined afterwards, so that
   * the user can move the cursor.
   */
  private firstSelection?: { start: number; end: number } = {
    start: this.model.name.length,
    end: this.model.name.length,
  };

  override initData() {
    // The field must have been rendered with the selection before this clears it. If it stayed
    // set, the cursor would be held at the old end of the name while the user types.
    this.update(() => (this.firstSelection = undefined));
  }

  override get bgColor() {
    return AppColors.greyF7;
  }

  private async editDeviceName() {
    // Null means that there is no name to return, so the page stays open and keeps the text that
    // was typed.
    const name = await this.model.editDeviceName();
    if (name !== null) this.close(name);
  }

  override buildAppBar() {
    return <VeskAppBar title="编辑设备名称" rightText="保存" onRightPressed={() => this.editDeviceName()} />;
  }

  override buildBody() {
    // `submitBehavior` keeps a phone's return key from adding a line to this multiline field.
    return (
      <ProviderWidget
        model={this.model}
        builder={m => (
          <View style={styles.page}>
            <FormattedTextInput
              autoFocus
              multiline
              numberOfLines={2}
              returnKeyType="send"
              submitBehavior="submit"
              placeholder="修改设备名称"
              placeholderTextColor={AppColors.greyBB}
              selection={this.firstSelection}
              value={m.name}
              formatters={FORMATTERS}
              onChangeText={it => m.setName(it)}
              style={styles.field}
            />
            <Text style={AppTheme.grey9912}>*限1-40个中文、英文或数字</Text>
          </View>
        )}
      />
    );
  }
}

/**
 * The height fits two lines: 2 * 22 for the text plus 2 * 12 for the padding is 68. Change these
 * together with `numberOfLines`. The outline width of 0 hides the frame that a browser draws
 * around a focused field.
 */
const styles = scaledStyles(() => ({
  page: { gap: w(8), paddingHorizontal: w(16), paddingTop: w(12) },
  field: {
    height: w(68),
    padding: w(12),
    borderRadius: w(8),
    backgroundColor: AppColors.white,
    color: AppColors.black11,
    fontSize: sp(15),
    lineHeight: sp(22),
    textAlignVertical: 'top',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
}));
