import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';

import { DateChoice, type DatePart } from './date_choice';
import { MyDate } from './my_date';
import { PickerHeader } from './picker_header';
import { Wheel } from './wheel';

interface DatePickerOptions {
  /** The initial date; now if omitted. */
  current?: Date | string | null;
  /** The first and the last date on offer. */
  start?: Date | string | null;
  end?: Date | string | null;
  onCancel?: () => void;
}

export class MyPicker {
  /** Opens a sheet to choose a day. Closing it without its buttons calls neither callback. */
  static showDatePicker(
    onConfirm: (date: Date) => void,
    { current, start, end, onCancel }: DatePickerOptions = {},
  ) {
    const limits = { start: start ? MyDate.parse(start) : null, end: end ? MyDate.parse(end) : null };
    const choice = new DateChoice(MyDate.parse(current) ?? MyDate.getNow(), limits);
    void showModalBottomSheet(close => (
      <MyDatePicker
        choice={choice}
        onConfirm={() => {
          onConfirm(choice.date);
          close();
        }}
        onCancel={() => {
          onCancel?.();
          close();
        }}
      />
    ));
  }
}

interface Props {
  choice: DateChoice;
  onConfirm: () => void;
  onCancel: () => void;
}

function MyDatePicker({ choice, onConfirm, onCancel }: Props) {
  const [, redraw] = useState({});
  const turn = (part: DatePart) => (to: number) => {
    choice.turn(part, to);
    redraw({});
  };
  return (
    <View style={styles.sheet}>
      <PickerHeader confirm="确认" onCancel={onCancel} onConfirm={onConfirm} />
      <View style={styles.wheels}>
        <Wheel
          {...WHEEL}
          name="年"
          initialIndex={choice.year}
          range={choice.years}
          labelOf={year => `${year}年`}
          onChange={turn('year')}
        />
        <Wheel
          {...WHEEL}
          name="月"
          initialIndex={choice.month}
          range={choice.months}
          labelOf={month => `${month}月`}
          onChange={turn('month')}
        />
        <Wheel
          {...WHEEL}
          name="日"
          initialIndex={choice.day}
          range={choice.days}
          labelOf={day => `${day}日`}
          onChange={turn('day')}
        />
      </View>
    </View>
  );
}

const WHEEL = {
  height: 258,
  itemHeight: 36,
  textStyle: { fontSize: 18, color: AppColors.black11, textAlign: 'center' },
} as const;

const styles = StyleSheet.create({
  sheet: {
    height: 320,
    overflow: 'hidden',
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: AppColors.white,
  },
  wheels: { flexDirection: 'row', gap: 12, padding: 6 },
});
