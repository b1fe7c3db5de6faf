import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { useRoute } from '@/vesk_base/widgets/scope';

import { Province, type Result } from '../../entity/houses/region';
import { readRegionList } from '../../res/region_list';
import { CityPickerModel } from './city_picker_model';
import { LevelTabs } from './level_tabs';
import { RegionList } from './region_list_view';

interface Props {
  /** Called once, before the sheet that contains the picker closes. */
  onResult: (result: Result) => void;
  selectedColor?: string;
  initialProvince?: string | null;
  initialCity?: string | null;
  initialArea?: string | null;
}

let provinces: Province[] | undefined;

/** Lets the user choose a province, a city and a district. Fills its parent. */
export function ChineseMainlandPage({ onResult, selectedColor = AppColors.theme, ...initial }: Props) {
  const route = useRoute();
  const [model] = useState(() => {
    provinces ??= Province.listFrom(readRegionList());
    return new CityPickerModel(provinces, [
      initial.initialProvince,
      initial.initialCity,
      initial.initialArea,
    ]);
  });
  const level = useSelector(model, it => it.level);
  const labels = useSelector(model, it => it.labels);
  /** The number of taps on the tabs since the last choice. Each one scrolls to the chosen entry. */
  const [reveals, setReveals] = useState(0);

  const choose = (name: string, isHot: boolean) => {
    setReveals(0);
    if (isHot) return model.clickTop(name);
    const result = model.clickItem(name);
    if (!result) return;
    onResult(result);
    void NavigatorUtils.maybePop(route);
  };

  return (
    <View style={styles.picker}>
      <LevelTabs
        {...{ labels, level, selectedColor }}
        onTap={index => {
          model.clickTab(index);
          setReveals(reveals + 1);
        }}
      />
      <RegionList key={level} {...{ model, selectedColor, reveals }} onChoose={choose} />
    </View>
  );
}

const styles = StyleSheet.create({
  picker: { flex: 1, alignSelf: 'stretch', backgroundColor: AppColors.white },
});
