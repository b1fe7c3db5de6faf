/*
 * Draws options as rounded chips, either one at a time or as a wrapping group with multiple
 * selection. Nothing here remembers a selection: a tap in the group works out the next list from
 * `selectedChoices` and hands it to the parent, and the chips change once the parent passes that
 * list back.
 */
import { Pressable, type StyleProp, Text, View, type ViewStyle } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';

import { AppDecoration } from '../../../res/theme/app_decoration';
import { AppTheme } from '../../../res/theme/app_theme';

interface ChipProps {
  label: string;
  selected: boolean;
  /** If omitted, the chip is read-only. */
  onPress?: () => void;
  role?: 'checkbox' | 'radio';
  style?: StyleProp<ViewStyle>;
}

/**
 * The caller's `style` comes last and so overrides the chip's own size and decoration.
 */
export const ChoiceChipItem = ({ label, selected, onPress, role = 'radio', style }: ChipProps) => (
  <Pressable
    role={role}
    aria-checked={selected}
    disabled={!onPress}
    style={[styles.chip, selected ? AppDecoration.th1Aeme16 : AppDecoration.whiteF7F716, style]}
    onPress={onPress}
  >
    <Text numberOfLines={1} style={selected ? AppTheme.cyan24BDBD13Med : AppTheme.black1113}>
      {label}
    </Text>
  </Pressable>
);

interface Props {
  choices: readonly string[];
  selectedChoices: readonly string[];
  /** Called with the selected names, in the order of selection. */
  onSelectionChanged: (selected: string[]) => void;
  chipStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** A multiple choice as chips, which wrap into rows. */
export function MultipleChoiceChipWidget({
  choices,
  selectedChoices,
  onSelectionChanged,
  chipStyle,
  style,
}: Props) {
  // Builds a new array and leaves the prop untouched. With ['a', 'b'], a tap on 'a' gives ['b'],
  // and another gives ['b', 'a']. Choices are compared by name, so two equal names would switch
  // together.
  const toggle = (choice: string) =>
    onSelectionChanged(
      selectedChoices.includes(choice)
        ? selectedChoices.filter(it => it !== choice)
        : [...selectedChoices, choice],
    );
  return (
    <View style={[styles.rows, style]}>
      {choices.map((choice, index) => (
        <ChoiceChipItem
          key={index}
          role="checkbox"
          label={choice}
          selected={selectedChoices.includes(choice)}
          style={chipStyle}
          onPress={() => toggle(choice)}
        />
      ))}
    </View>
  );
}

const styles = scaledStyles(() => ({
  rows: { flexDirection: 'row', flexWrap: 'wrap' },
  chip: { height: w(33), paddingHorizontal: w(16), alignItems: 'center', justifyContent: 'center' },
}));
