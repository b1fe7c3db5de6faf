import { useState } from 'react';
import { type KeyboardTypeOptions, Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import type { TextFormatter } from '@/vesk_base/utils/text_formatters';

import { ApplyStatus } from '../../../entity/settle/designer_apply_entities';
import { R } from '../../../res/r';
import { ClearableTextInput } from '../../../widgets/clearable_text_input';
import { Icon } from '../../../widgets/icon';
import { CHOICES, labelsOf } from '../choices';
import type { DesignerCategoryEntity, TextField } from '../designer_category_entity';
import { SettleColors } from '../settle_colors';
import { useForm, useFormValue } from '../use_form';

/** The label of a field. Optional fields leave the space of the asterisk empty, so that all labels are aligned. */
const DesignerMustWidget = ({ label, isMust = true }: { label: string; isMust?: boolean }) => (
  <View style={styles.labelColumn}>
    <Text style={[styles.text, styles.mark]}>{isMust ? '*' : ''}</Text>
    <Text style={[styles.text, styles.label]}>{label}</Text>
  </View>
);

interface InputProps {
  field: TextField;
  label: string;
  hint: string;
  formatters: readonly TextFormatter[];
  keyboardType?: KeyboardTypeOptions;
  isMust?: boolean;
  /** The text that the row shows instead of the stored one while it cannot be edited. */
  readOnlyText?: string;
}

export function DesignerInputWidget({ isMust, readOnlyText, ...props }: InputProps) {
  const form = useForm();
  return (
    <View style={styles.row}>
      <DesignerMustWidget label={props.label} isMust={isMust} />
      {form.isEditableForm ? (
        <Editor {...props} />
      ) : (
        <Text numberOfLines={3} style={[styles.text, styles.value]}>
          {readOnlyText ?? form.applyEntity[props.field]}
        </Text>
      )}
    </View>
  );
}

/** The text field of a row. Keeps the text as typed: the form trims it, and a space between two words would be lost. */
function Editor({ field, label, hint, ...input }: Omit<InputProps, 'isMust' | 'readOnlyText'>) {
  const form = useForm();
  const [text, setText] = useState(form.applyEntity[field] ?? '');
  const isFilled = useFormValue(it => !!it.applyEntity[field]);
  const edit = (typed: string) => {
    setText(typed);
    form.updateText(field, typed);
  };
  return (
    <ClearableTextInput
      {...input}
      accessibilityLabel={label}
      // Otherwise iOS scrolls the text within the field, and not the page, when the keyboard opens. So all lines have to
      // fit into the field.
      scrollEnabled={false}
      maxLines={Infinity}
      returnKeyType="default"
      submitBehavior="newline"
      blurOnSubmit={false}
      autoCapitalize="none"
      autoCorrect={false}
      placeholder={hint}
      placeholderTextColor={SettleColors.hint}
      selectionColor={AppColors.theme}
      value={text}
      clearSize={24}
      canClear={isFilled}
      onChangeText={edit}
    />
  );
}

interface DropDownProps {
  label: string;
  hint: string;
  pick: (form: DesignerCategoryEntity) => string;
  onTap: () => void;
}

/** Shows a value that is chosen in a sheet. */
export function DesignerDropDownWidget({ label, hint, pick, onTap }: DropDownProps) {
  const { isEditableForm } = useForm();
  const value = useFormValue(pick);
  return (
    <Pressable accessibilityRole="button" disabled={!isEditableForm} style={styles.row} onPress={onTap}>
      <DesignerMustWidget label={label} />
      <Text style={[styles.text, styles.value, !value && styles.hint]}>{value || hint}</Text>
      {isEditableForm && <Icon name={R.assetsImagesDesignerSettleIcDown} size={16} />}
    </Pressable>
  );
}

export function DesignerSingleChoiceWidget({ field, label }: { field: 'sex' | 'overseas'; label: string }) {
  const form = useForm();
  const current = useFormValue(it => it.labelOf(field));
  const choices = labelsOf(CHOICES[field]).filter(it => form.isEditableForm || it === current);
  return (
    <View style={styles.row}>
      <DesignerMustWidget label={label} />
      <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.chips}>
        {choices.map(it => (
          <Pressable
            key={it}
            accessibilityRole="radio"
            aria-checked={it === current}
            disabled={!form.isEditableForm}
            style={[styles.chip, it === current && styles.chosenChip]}
            onPress={() => form.updateChoice(field, it)}
          >
            <Text style={[styles.text, it === current ? styles.chosenText : styles.hint]}>{it}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

/** The phone number of the account, which cannot be edited here. */
export function PhoneRow() {
  const { phone, status } = useForm();
  const isNew = status === ApplyStatus.none;
  return (
    <View style={styles.row}>
      <DesignerMustWidget label="手机号码" isMust={!isNew} />
      <Text style={[styles.text, isNew && styles.fixedNumber]}>{phone}</Text>
      {isNew && <Text style={[styles.text, styles.hint, styles.note]}>此号码不可修改</Text>}
    </View>
  );
}

const styles = scaledStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: w(60),
    marginHorizontal: w(16),
    paddingVertical: w(10),
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: SettleColors.band,
  },
  text: { color: AppColors.black11, fontSize: sp(14), lineHeight: sp(20) },
  labelColumn: { flexDirection: 'row', marginRight: w(18) },
  mark: { width: w(12), color: '#FF2E43' },
  label: { width: w(85), color: AppColors.grey66 },
  value: { flex: 1, minWidth: 0 },
  hint: { color: SettleColors.hint },
  chips: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: w(16) },
  chip: {
    alignItems: 'center',
    justifyContent: 'center',
    width: w(44),
    height: w(28),
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: '#D9D9D9',
    borderRadius: w(3),
  },
  chosenChip: { borderColor: AppColors.theme, backgroundColor: AppColors.theme },
  chosenText: { color: AppColors.white },
  fixedNumber: { color: AppColors.grey99 },
  note: { flexShrink: 1, marginLeft: w(8) },
}));
