/*
 * Draws the bar for manage mode, with the "select all" checkbox on the left and the delete button
 * on the right. Two view models feed it: the shared one decides whether it is open, and that of
 * the tab supplies the ticks. The bar deletes nothing itself but calls `onRemove` and leaves the
 * work to its owner.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { Icon } from '../../widgets/icon';
import { CircleCheckbox } from './circle_checkbox';
import type { FavoritesTypedPageViewModel } from './favorites_typed_page_view_model';
import { Fold } from './fold';

const COLORS = ['#29C7C7', '#3BE0DA'] as const;
/**
 * The same two colours with the alpha byte 80, which is 128 of 255 or about half opaque. Used
 * while nothing is ticked.
 */
const FADED = ['#29C7C780', '#3BE0DA80'] as const;

/** The bar with "select all" and "delete", visible in manage mode. */
export function RemovalBar({
  model,
  onRemove,
}: {
  model: FavoritesTypedPageViewModel;
  onRemove: () => void;
}) {
  // The tabs share one parent model, so the mode alone would open the bar in every mounted tab.
  // The comparison of kinds limits it to the visible one.
  const isOpen = useSelector(model.parentVm, it => it.isSelecting && it.shownType === model.parentType);
  // A press passes on the opposite of this flag. After "select all" and one row unticked the flag
  // is false, so the next press ticks all loaded rows again.
  const isAll = useSelector(model, it => it.isAll);
  const canRemove = useSelector(model, it => it.selectedLength > 0);
  // The padding for the safe area lies outside the Fold, so it remains when the bar is closed.
  return (
    <View style={{ paddingBottom: useSafeAreaInsets().bottom }}>
      <Fold isOpen={isOpen} height={w(68)} towards="bottom">
        <View style={styles.bar}>
          <Pressable
            accessibilityRole="checkbox"
            aria-checked={isAll}
            style={styles.all}
            onPress={() => model.selectAll(!isAll)}
          >
            <CircleCheckbox value={isAll} />
            <Text style={AppTheme.grey3314}>全选</Text>
          </Pressable>
          <Pressable
            accessibilityRole="button"
            disabled={!canRemove}
            style={({ pressed }) => pressed && styles.pressed}
            onPress={onRemove}
          >
            <LinearGradient
              colors={canRemove ? COLORS : FADED}
              start={{ x: 0, y: 0 }}
              end={{ x: 1, y: 0 }}
              style={styles.button}
            >
              <Icon name={R.assetsImagesCommonIconDeleteAshcan} size={18} color={AppColors.white} />
              <Text style={[AppTheme.white16, styles.title]}>删除</Text>
            </LinearGradient>
          </Pressable>
        </View>
      </Fold>
    </View>
  );
}

/**
 * The bar's padding and the button add up to the height given to Fold: 12 + 44 + 12 = 68. Change
 * them together, because Fold clips what sticks out.
 */
const styles = scaledStyles(() => ({
  bar: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    padding: w(12),
    backgroundColor: AppColors.white,
  },
  all: { flexDirection: 'row', alignItems: 'center', gap: w(5), paddingRight: w(20) },
  pressed: { opacity: 0.8 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: w(4),
    width: w(200),
    height: w(44),
    borderRadius: w(12),
  },
  title: { fontWeight: '700' },
}));
