/*
 * Draws one row for each option and, below a gap, a row to cancel. Each tap reaches the caller as
 * a number through `onTap`. The option rows leave the closing to the caller, whereas the cancel
 * row removes the route of the sheet itself.
 */
import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';

import { AppColors } from '../../res/app_colors';
import { FontWeightExt } from '../../res/font_weight_ext';
import { hLine } from '../../res/gaps';
import { NavigatorUtils } from '../../router/navigator_utils';
import { useRoute } from '../scope';

interface BottomSheetDialogProps {
  /**
   * The position is both the key of a row and what `onTap` reports, so equal texts are fine, but a
   * new order changes what an index means. Without items, only the gap and 取消 remain.
   */
  items?: readonly string[];
  /** Called with the row's index, without closing the sheet. Called with -1 after 取消 has closed it. */
  onTap?: (index: number) => void;
}

/** A list of options, for use in a sheet. */
export function BottomSheetDialog({ items = [], onTap }: BottomSheetDialogProps) {
  const route = useRoute();
  // Added as padding, so that 取消 stays above the system's area while the white background reaches
  // the edge.
  const insets = useSafeAreaInsets();
  // -1 cannot be mistaken for a row: three items report 0, 1 or 2.
  const onCancel = () => {
    NavigatorUtils.removeRoute(route);
    onTap?.(-1);
  };

  return (
    <View
      style={[
        styles.sheet,
        { paddingBottom: insets.bottom, borderTopLeftRadius: w(8), borderTopRightRadius: w(8) },
      ]}
    >
      {items.map((item, index) => (
        <View key={index}>
          {index > 0 && hLine(0.5)}
          <Row text={item} color={AppColors.grey33} onPress={() => onTap?.(index)} />
        </View>
      ))}
      <View style={styles.gap} />
      <Row text="取消" color={AppColors.black11} onPress={onCancel} />
    </View>
  );
}

/**
 * The height is fixed, so a long text is cut to one line instead of wrapping.
 */
const Row = ({ text, color, onPress }: { text: string; color: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    <Text
      numberOfLines={1}
      style={{ marginHorizontal: w(14), color, fontSize: sp(16), fontWeight: FontWeightExt.medium }}
    >
      {text}
    </Text>
  </Pressable>
);

const styles = scaledStyles(() => ({
  gap: { height: w(8), backgroundColor: '#F2F2F2' },
  sheet: { overflow: 'hidden', backgroundColor: AppColors.white },
  row: { height: w(54), alignItems: 'center', justifyContent: 'center' },
  pressed: { backgroundColor: '#0000000D' },
}));
