/*
 * Draws the menu of file sources as a column of rows and reports a tap by the index of the row. It
 * keeps no state, so the check mark moves only when the parent passes another checkIndex.
 */
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { R } from '../../../res/r';
import { ImIcon } from '../../../widgets/im_icon';

interface Props {
  /**
   * The titles double as React keys, so no two may be equal.
   */
  entries: readonly { title: string; icon: string }[];
  /**
   * An index outside the entries, such as -1, leaves the rows without a check mark.
   */
  checkIndex: number;
  indexClick: (index: number) => void;
}

/** The places that files can come from. */
export const PopupWindowContentWidget = ({ entries, checkIndex, indexClick }: Props) => (
  <View role="menu" style={styles.panel}>
    {entries.map(({ title, icon }, index) => (
      <Pressable key={title} role="menuitem" style={styles.entry} onPress={() => indexClick(index)}>
        <ImIcon name={icon} size={24} />
        <Text style={styles.title}>{title}</Text>
        {index === checkIndex && <ImIcon name={R.libAssetsImIcFileCheck} size={20} />}
      </Pressable>
    ))}
  </View>
);

const styles = scaledStyles(() => ({
  panel: { borderBottomLeftRadius: w(12), borderBottomRightRadius: w(12), backgroundColor: AppColors.white },
  entry: { flexDirection: 'row', alignItems: 'center', gap: w(12), height: w(54), paddingHorizontal: w(16) },
  title: { flex: 1, color: AppColors.black11, fontSize: sp(15) },
}));
