/*
 * Draws one numbered tab, with a gradient behind it while it is the current one. It keeps no state
 * of its own: a tap goes to the page's view model through `tapTab`, and the highlight follows the
 * model's `currentIndex`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, Text } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useModel, useSelector } from '@/vesk_base/widgets/provider_widget';

import { BuildProgressPageVM } from './build_progress_page_vm';

export function TabsItemWidget({ index, nameText }: { index: number; nameText: string }) {
  const model = useModel(BuildProgressPageVM);
  // Selects a boolean, not the index itself: when `currentIndex` goes from 2 to 3, the result
  // changes for those two tabs alone.
  const isSelected = useSelector(model, it => it.currentIndex === index);
  // The gradient comes before the texts so that they are drawn on top of it; the tab's `overflow`
  // clips it to the rounded corners.
  return (
    <Pressable
      accessibilityRole="tab"
      aria-selected={isSelected}
      onPress={() => model.tapTab(index)}
      style={styles.tab}
    >
      {isSelected && (
        <LinearGradient
          colors={['#22D3B7', '#2BD7E1']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={StyleSheet.absoluteFill}
        />
      )}
      <Text style={[styles.number, isSelected && styles.selected]}>{index + 1}</Text>
      <Text numberOfLines={1} style={[styles.name, isSelected && styles.selected]}>
        {nameText}
      </Text>
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  tab: {
    minWidth: w(88),
    maxWidth: w(140),
    height: w(56),
    marginRight: w(4),
    paddingHorizontal: w(12),
    borderRadius: w(4),
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: AppColors.greyF7,
  },
  number: { color: AppColors.grey99, fontSize: sp(12) },
  name: { color: AppColors.black, fontSize: sp(15) },
  selected: { color: AppColors.white },
}));
