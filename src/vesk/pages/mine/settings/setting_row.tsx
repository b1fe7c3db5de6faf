/*
 * Lays out one row of a settings list, with the title at the start, the value aligned to the right
 * and optional content after it. `LinkRow` puts the same row into a tap target and fills the end
 * with its arrow, which is why its props leave out `children`.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ItemTapWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';

interface RowProps {
  title: string;
  /**
   * Without a value the text element is still drawn, and its `flex: 1` keeps the children at the
   * end of the row.
   */
  value?: string | null;
  /** Shown at the end of the row. */
  children?: ReactNode;
}

export const SettingRow = ({ title, value, children }: RowProps) => (
  <View style={styles.row}>
    <Text style={styles.title}>{title}</Text>
    <Text numberOfLines={1} style={styles.value}>
      {value}
    </Text>
    {children}
  </View>
);

/** A row that opens a page, with an arrow at its end. */
export const LinkRow = ({ onTap, ...row }: Omit<RowProps, 'children'> & { onTap: () => void }) => (
  <ItemTapWidget onTap={onTap}>
    <SettingRow {...row}>
      <Icon name={R.assetsImagesMineEditPersonalInfoMore} size={16} />
    </SettingRow>
  </ItemTapWidget>
);

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: w(8), height: w(56), paddingHorizontal: w(20) },
  title: { color: AppColors.black11, fontSize: sp(15), userSelect: 'none' },
  value: { flex: 1, color: AppColors.grey99, fontSize: sp(14), textAlign: 'right', userSelect: 'none' },
}));
