import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';

import { R } from '../../../res/r';
import { Icon, TwoStateIcon } from '../../../widgets/icon';

const MALE = 1;
const FEMALE = 2;

/** A user who has not chosen yet is shown as female. */
export const sexLabel = (sex: number | null) => (sex === MALE ? '男' : '女');

const OPTIONS = [
  { code: MALE, chosen: R.assetsImagesMineIcBoyPressed, plain: R.assetsImagesMineIcBoyNormal },
  { code: FEMALE, chosen: R.assetsImagesMineIcGirlPressed, plain: R.assetsImagesMineIcGirlNormal },
];

/** Closes with the selected code when the user confirms. */
export function SexSheet({ sex, close }: { sex: number | null; close: (sex?: number) => void }) {
  const [selected, setSelected] = useState(sex || FEMALE);
  return (
    <View style={styles.sheet}>
      <View style={styles.header}>
        <Text style={styles.title}>选择你的性别</Text>
        <Pressable accessibilityRole="button" accessibilityLabel="关闭" onPress={() => close()}>
          <Icon name={R.assetsImagesMineMineIcSexClosed} size={32} />
        </Pressable>
      </View>
      <View style={styles.body}>
        <SexSelection sex={selected} onChanged={setSelected} />
        <GradientBgButton title="确定" height={w(44)} onTap={() => close(selected)} />
      </View>
    </View>
  );
}

const SexSelection = ({ sex, onChanged }: { sex: number; onChanged: (sex: number) => void }) => (
  <View accessibilityRole="radiogroup" style={styles.options}>
    {OPTIONS.map(({ code, chosen, plain }) => (
      <Pressable
        key={code}
        accessibilityRole="radio"
        aria-checked={code === sex}
        style={styles.option}
        onPress={() => onChanged(code)}
      >
        <TwoStateIcon off={plain} on={chosen} isOn={code === sex} size={48} />
        <Text style={[styles.label, code === sex && styles.chosenLabel]}>{sexLabel(code)}</Text>
      </Pressable>
    ))}
  </View>
);

const styles = scaledStyles(() => ({
  sheet: {
    height: w(263),
    paddingTop: w(14),
    borderTopLeftRadius: w(16),
    borderTopRightRadius: w(16),
    backgroundColor: AppColors.white,
  },
  header: { flexDirection: 'row', alignItems: 'center', paddingLeft: w(42), paddingRight: w(10) },
  title: {
    flex: 1,
    color: AppColors.black11,
    fontSize: sp(16),
    fontWeight: FontWeightExt.medium,
    textAlign: 'center',
  },
  body: { flex: 1, justifyContent: 'space-evenly', paddingHorizontal: w(24) },
  options: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly', height: w(90) },
  option: { alignItems: 'center', gap: w(10) },
  label: { color: AppColors.grey99, fontSize: sp(14) },
  chosenLabel: { color: AppColors.black11, fontWeight: FontWeightExt.medium },
}));
