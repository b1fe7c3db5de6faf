import { Pressable, View } from 'react-native';

import { keepFocus } from '@/platform/input/keep_focus';
import { keyboard } from '@/platform/input/keyboard';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { allowOnly, limitLength } from '@/vesk_base/utils/text_formatters';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';

import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { Icon } from '../../widgets/icon';

const QUANTITY = [allowOnly(/\d/), limitLength(4)];

/** A view model with a quantity that follows a sale rule. */
export interface QuantityModel {
  readonly quantityText: string;
  readonly canAdd: boolean;
  readonly canRemove: boolean;
  add(): void;
  remove(): void;
  setQuantity(text: string): void;
  /** Called when the field gains or loses the focus. On blur, corrects a quantity that the sale rule forbids. */
  switchKeyboard(isShown: boolean): void;
}

/** A quantity field between a minus and a plus button. */
export function QuantityStepper({ model }: { model: QuantityModel }) {
  const { canAdd, canRemove } = model;
  return (
    <View style={styles.row}>
      <StepButton
        label="减少"
        enabled={canRemove}
        image={canRemove ? R.assetsImagesHomeIcHomeEditGoodMinus : R.assetsImagesHomeIcHomeEditGoodNoMinus}
        onPress={() => model.remove()}
      />
      <FormattedTextInput
        accessibilityLabel="数量"
        value={model.quantityText}
        onChangeText={text => model.setQuantity(text)}
        formatters={QUANTITY}
        keyboardType="decimal-pad"
        cursorColor={AppColors.theme}
        onFocus={() => model.switchKeyboard(true)}
        onBlur={() => model.switchKeyboard(false)}
        style={styles.field}
      />
      <StepButton
        label="增加"
        enabled={canAdd}
        image={canAdd ? R.assetsImagesHomeIcHomeEditGoodAdd : R.assetsImagesHomeIcHomeEditGoodNoAdd}
        onPress={() => model.add()}
      />
    </View>
  );
}

interface StepButtonProps {
  label: string;
  enabled: boolean;
  image: string;
  onPress: () => void;
}

/** The plus or minus button. Closes the keyboard after the step, so that the sale rule applies to the new number. */
const StepButton = ({ label, enabled, image, onPress }: StepButtonProps) => (
  <View {...keepFocus}>
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={!enabled}
      hitSlop={w(8)}
      onPress={() => {
        onPress();
        keyboard.dismiss();
      }}
    >
      <Icon name={image} size={24} />
    </Pressable>
  </View>
);

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', gap: w(2) },
  field: {
    ...AppTheme.black1114,
    width: w(46),
    height: w(24),
    padding: 0,
    textAlign: 'center',
    backgroundColor: '#F2F2F2',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
}));
