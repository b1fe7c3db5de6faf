/*
 * Provides the white rows and blocks from which the house forms are put together. They keep no
 * state: values come in as props and presses go out through callbacks. `SelectionRow` builds on
 * `FormRow`, and `PlanChoice` places two radio chips in a `FormBlock`, so labels and spacing stay
 * the same throughout.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { hLine } from '@/vesk_base/res/gaps';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';
import { ChoiceChipItem } from './choice_chips';

interface LabelProps {
  label: string;
  isRequired?: boolean;
}

/** Optional fields keep the space of the asterisk, so that all labels are aligned. */
const Label = ({ label, isRequired }: LabelProps) => (
  <View style={styles.label}>
    <Text style={styles.mark}>{isRequired ? '*' : ''}</Text>
    <Text style={AppTheme.black1114}>{label}</Text>
  </View>
);

/**
 * The white padding continues the rows' background on both sides of the inset line; without it the
 * page colour would show there.
 */
export const RowDivider = () => <View style={styles.divider}>{hLine(0.5, { color: AppColors.greyEE })}</View>;

/** A label with its content beside it. */
export function FormRow({
  children,
  onPress,
  ...label
}: LabelProps & { children?: ReactNode; onPress?: () => void }) {
  const content = (
    <>
      <Label {...label} />
      <View style={styles.beside}>{children}</View>
    </>
  );
  // A row without `onPress` is a plain view, so screen readers do not announce it as a button.
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Pressable accessibilityRole="button" style={styles.row} onPress={onPress}>
      {content}
    </Pressable>
  );
}

/** A label with its content below it. */
export const FormBlock = ({ children, ...label }: LabelProps & { children: ReactNode }) => (
  <View style={styles.block}>
    <Label {...label} />
    {children}
  </View>
);

interface SelectionRowProps extends LabelProps {
  /** If null, the row shows the placeholder. */
  value: string | null;
  /**
   * Shown for null alone. An empty string counts as a value and leaves the row blank, so callers
   * must turn "nothing chosen" into null.
   */
  placeholder: string;
  onPress: () => void;
  hasArrow?: boolean;
}

/** A row that shows a value and opens the picker for it. */
export const SelectionRow = ({ value, placeholder, hasArrow = true, ...row }: SelectionRowProps) => (
  <FormRow {...row}>
    <Text numberOfLines={2} style={[styles.value, value === null && AppTheme.greyHintBB14]}>
      {value ?? placeholder}
    </Text>
    {hasArrow && <Icon name={R.assetsImagesMineIcMore1} size={16} />}
  </FormRow>
);

/**
 * A press on the chip that is already selected calls `onChange` again with the same value.
 */
export const PlanChoice = ({ hasPlan, onChange }: { hasPlan: boolean; onChange: (has: boolean) => void }) => (
  <FormBlock label="改造计划" isRequired>
    <View role="radiogroup" style={styles.chips}>
      <ChoiceChipItem label="无计划" selected={!hasPlan} onPress={() => onChange(false)} />
      <ChoiceChipItem label="有计划" selected={hasPlan} onPress={() => onChange(true)} />
    </View>
  </FormBlock>
);

/**
 * `beside` takes the width left by the label, and `flexShrink` lets a long value wrap within it
 * instead of pushing the arrow out of the row.
 */
const styles = scaledStyles(() => ({
  row: {
    minHeight: w(54),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(16),
    paddingRight: w(16),
    backgroundColor: AppColors.white,
  },
  beside: {
    flex: 1,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: w(4),
  },
  block: { paddingVertical: w(16), gap: w(12), backgroundColor: AppColors.white },
  label: { flexDirection: 'row', paddingLeft: w(8) },
  mark: { ...AppTheme.red334713, width: w(8) },
  value: { ...AppTheme.black1114, flexShrink: 1 },
  divider: { paddingHorizontal: w(16), backgroundColor: AppColors.white },
  chips: { flexDirection: 'row', gap: w(10), paddingHorizontal: w(16) },
}));
