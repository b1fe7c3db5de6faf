import { useState } from 'react';
import { Pressable, Text } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';

import { AppTheme } from '../../res/theme/app_theme';
import { MyDate } from '../../widgets/picker/my_date';
import { MyPicker } from '../../widgets/picker/my_picker';
import { VeskPickerTool } from '../../widgets/picker/vesk_picker_tool';
import type { GallerySection } from './gallery_section';

const ROOMS = ['室', '厅', '厨', '卫'].map(unit =>
  Array.from({ length: 10 }, (_, count) => `${count}${unit}`),
);

const Button = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable accessibilityRole="button" onPress={onPress}>
    <Text style={AppTheme.theme16}>{text}</Text>
  </Pressable>
);

function DateSample() {
  const [date, setDate] = useState('1990-06-15');
  const confirm = (it: Date) => setDate(MyDate.format(it));
  return (
    <Button
      text={date}
      onPress={() =>
        MyPicker.showDatePicker(confirm, { start: '1900-01-01', end: new Date(), current: date })
      }
    />
  );
}

function ArraySample() {
  const [indices, setIndices] = useState([3, 2, 1, 2]);
  return (
    <Button
      text={indices.map((it, at) => ROOMS[at]![it]).join('')}
      onPress={() => VeskPickerTool.showArrayPicker(setIndices, ROOMS, indices)}
    />
  );
}

export const pickersSection: GallerySection = {
  title: 'Pickers and sheets',
  samples: [
    { title: 'Day', build: () => <DateSample /> },
    { title: 'Rooms', build: () => <ArraySample /> },
    {
      title: 'Sheet',
      build: () => (
        <Button
          text="打开"
          onPress={() =>
            void showModalBottomSheet(close => (
              <Text style={{ height: 500, backgroundColor: AppColors.white }} onPress={() => close()}>
                内容
              </Text>
            ))
          }
        />
      ),
    },
  ],
};
