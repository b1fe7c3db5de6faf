/*
 * Provides the text inputs of the sign-in forms. The fields keep no text themselves: the value
 * comes from a view model, and each change goes back through `onChangeText`. The phone field
 * builds on the general one and accepts any model derived from `LoginViewModel`.
 */
import { useRef } from 'react';
import { Pressable, type TextInput, type TextInputProps, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { allowOnly, PHONE_NUMBER, type TextFormatter } from '@/vesk_base/utils/text_formatters';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { MDivide } from '@/vesk_base/widgets/small_widgets';

import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { Icon } from '../../widgets/icon';
import type { LoginViewModel } from './login_view_model';

/**
 * `value` is taken out of the inherited props and declared again as required, so a field can't be
 * used without a controlled value.
 */
interface LoginFieldProps extends Omit<TextInputProps, 'value' | 'onChange'> {
  value: string;
  onChangeText: (text: string) => void;
  /** The field's name for screen readers. */
  label: string;
  formatters?: readonly TextFormatter[];
  clearable?: boolean;
}

export const digits = allowOnly(/\d/);

/**
 * `style` is applied to the surrounding row, while the remaining props go to the input. They are
 * spread last, so a caller's prop overrides a default set before it. Clearing goes through
 * `onChangeText`, as typing does, and then focuses the input so that the user can go on typing.
 */
export function LoginField({ label, clearable = false, style, ...props }: LoginFieldProps) {
  const field = useRef<TextInput>(null);
  const clear = () => {
    props.onChangeText('');
    field.current?.focus();
  };
  return (
    <View style={[styles.row, style]}>
      <FormattedTextInput
        ref={field}
        accessibilityLabel={label}
        placeholderTextColor={AppColors.greyBB}
        style={[AppTheme.grey3316, styles.input]}
        {...props}
      />
      {clearable && props.value !== '' && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`清除${label}`}
          style={styles.clear}
          onPress={clear}
        >
          <Icon name={R.assetsImagesCommonIcCommonLiveInputClear} size={16} />
        </Pressable>
      )}
    </View>
  );
}

export function PhoneField({
  model,
  autoComplete,
}: { model: LoginViewModel } & Pick<TextInputProps, 'autoComplete'>) {
  return (
    <LoginField
      label="手机号"
      placeholder="请输入手机号"
      keyboardType="number-pad"
      autoFocus
      clearable
      formatters={PHONE_NUMBER}
      value={useSelector(model, it => it.phone)}
      onChangeText={phone => model.setUserPhone(phone)}
      autoComplete={autoComplete}
    />
  );
}

export const FieldLine = () => <MDivide color="#EDEDED" />;

/**
 * The padding of `clear` enlarges the touch area around the small icon, and the negative right
 * margin of the same size cancels it at the edge, so the icon still lines up with the end of the
 * row.
 */
const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', height: w(52) },
  input: { flex: 1, minWidth: 0, height: '100%', outlineWidth: 0, outlineStyle: 'solid' },
  clear: { padding: w(8), marginRight: w(-8) },
}));
