import { View } from 'react-native';

import { clamp } from '@/platform/clamp';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';

import { PickerHeader } from './picker_header';
import { Wheel } from './wheel';

export class VeskPickerTool {
  /** Opens a sheet to choose one text from each column. The columns are independent of each other. */
  static showArrayPicker(
    onConfirm: (indices: number[], values: string[]) => void,
    columns: readonly (readonly string[])[],
    selectedIndices: readonly number[] = [],
  ) {
    // A column may have become shorter since the last choice.
    const indices = columns.map((column, at) => clamp(selectedIndices[at] ?? 0, 0, column.length - 1));
    void showModalBottomSheet(close => (
      <View style={styles.sheet}>
        <PickerHeader
          confirm="确定"
          onCancel={() => close()}
          onConfirm={() => {
            onConfirm(
              [...indices],
              indices.map((index, at) => columns[at]![index]!),
            );
            close();
          }}
        />
        <View style={styles.wheels}>
          {columns.map((column, at) => (
            <Wheel
              key={at}
              {...WHEEL}
              name={`第${at + 1}列`}
              initialIndex={indices[at]!}
              range={[0, column.length - 1]}
              labelOf={index => column[index]!}
              onChange={index => (indices[at] = index)}
            />
          ))}
        </View>
      </View>
    ));
  }
}

const WHEEL = {
  height: 300,
  itemHeight: 50,
  diameterRatio: 1.1,
  squeeze: 1.45,
  textStyle: { fontSize: 18, color: AppColors.black, textAlign: 'right', paddingRight: 24 },
} as const;

const styles = scaledStyles(() => ({
  sheet: {
    borderTopLeftRadius: w(12),
    borderTopRightRadius: w(12),
    overflow: 'hidden',
    backgroundColor: AppColors.white,
  },
  wheels: { flexDirection: 'row' },
}));
