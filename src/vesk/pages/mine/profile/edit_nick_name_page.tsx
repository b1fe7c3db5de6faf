import { Pressable, Text, View } from 'react-native';

import { keepFocus } from '@/platform/input/keep_focus';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { limitLength } from '@/vesk_base/utils/text_formatters';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import type { EditNickNameArg } from '../routes';
import { EditNickNameVM } from './edit_nick_name_vm';

const FORMATTERS = [limitLength(12)];

export class EditNickNamePage extends BaseScaffoldState<{ arg: EditNickNameArg }> {
  private readonly model = new EditNickNameVM(this.props.arg.nickName);

  override get bgColor() {
    return AppColors.greyF7;
  }

  private async save() {
    if (await this.model.saveNickName()) this.close({});
  }

  override buildAppBar() {
    return <VeskAppBar title="编辑昵称" rightText="保存" onRightPressed={() => this.save()} />;
  }

  override buildBody() {
    return (
      <>
        <ProviderWidget model={this.model} builder={m => <NickNameField model={m} />} />
        <Text style={styles.note}>*限1-12个中文、英文或数字</Text>
      </>
    );
  }
}

const NickNameField = ({ model }: { model: EditNickNameVM }) => (
  <View style={styles.box}>
    <FormattedTextInput
      accessibilityLabel="昵称"
      autoFocus
      placeholder="请输入昵称"
      placeholderTextColor={AppColors.greyCC}
      returnKeyType="done"
      selectionColor={AppColors.theme}
      formatters={FORMATTERS}
      value={model.nickName}
      onChangeText={text => model.setNickName(text)}
      style={styles.input}
    />
    {model.hasText && (
      <View {...keepFocus}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="清除昵称"
          style={styles.clear}
          onPress={() => model.setNickName('')}
        >
          <Icon name={R.assetsImagesMineMineIconClear} size={24} color={AppColors.greyCC} />
        </Pressable>
      </View>
    )}
  </View>
);

const styles = scaledStyles(() => ({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    height: w(48),
    marginHorizontal: w(16),
    marginVertical: w(12),
    paddingLeft: w(16),
    borderRadius: w(8),
    backgroundColor: AppColors.white,
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    color: AppColors.black11,
    fontSize: sp(15),
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  clear: { padding: w(8) },
  note: { marginLeft: w(16), color: AppColors.grey99, fontSize: sp(12) },
}));
