import { StyleSheet, View } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';

interface Props {
  count: number;
  index: number;
  color: string;
  /** The diameter of the dots. */
  size: number;
  /** The space between two dots. */
  space: number;
  activeWidth: number;
  activeHeight: number;
}

/** A dot for each page and a short bar for the current one. */
export const LinearPagination = ({ count, index, color, size, space, activeWidth, activeHeight }: Props) => (
  <View style={styles.row}>
    {Array.from({ length: count }, (_, it) => (
      <View
        key={it}
        style={[
          { margin: space / 2, borderRadius: size },
          it === index
            ? [styles.active, { width: activeWidth, height: activeHeight }]
            : { width: size, height: size, backgroundColor: color },
        ]}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  active: { backgroundColor: AppColors.white, boxShadow: '0 0 2px #00000033' },
});
