import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { TouchWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { SettleColors } from '../settle_colors';

interface SingleChoiceProps {
  options: string[];
  current: string;
  close: (option?: string) => void;
}

/** A sheet for one choice; a tap on an option also closes it. */
export const DesignerShowBottomWidget = ({ options, current, close }: SingleChoiceProps) => (
  <Sheet>
    {options.map((option, index) => (
      <TouchWidget key={option} onTap={() => close(option)}>
        <View style={[styles.entry, index > 0 && styles.lineAbove]}>
          <Text style={[styles.option, option === current && styles.chosen]}>{option}</Text>
        </View>
      </TouchWidget>
    ))}
    <View style={styles.band} />
    <TouchWidget onTap={() => close()}>
      <View style={styles.entry}>
        <Text style={styles.option}>取消</Text>
      </View>
    </TouchWidget>
  </Sheet>
);

interface MultipleChoiceProps {
  options: string[];
  chosen: string[];
  close: (ticked?: string[]) => void;
}

export function DesignerMultipleChoiceWidget({ options, chosen, close }: MultipleChoiceProps) {
  const [ticked, setTicked] = useState(chosen);
  const flip = (option: string) =>
    setTicked(now => options.filter(it => now.includes(it) !== (it === option)));
  return (
    <Sheet>
      <View style={styles.titleBar}>
        <Pressable accessibilityRole="button" style={styles.touchArea} onPress={() => close()}>
          <Text style={[styles.title, styles.cancel]}>取消</Text>
        </Pressable>
        <Text style={styles.title}>擅长设计方向（可多选）</Text>
        <Pressable accessibilityRole="button" style={styles.touchArea} onPress={() => close(ticked)}>
          <Text style={styles.confirm}>确定</Text>
        </Pressable>
      </View>
      {options.map(it => (
        <TickRow key={it} option={it} isTicked={ticked.includes(it)} onFlip={() => flip(it)} />
      ))}
      <View style={styles.band} />
    </Sheet>
  );
}

const TickRow = ({ option, isTicked, onFlip }: { option: string; isTicked: boolean; onFlip: () => void }) => (
  <View style={[styles.tickRow, styles.lineAbove]}>
    <Text style={[styles.option, isTicked && styles.chosen]}>{option}</Text>
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={option}
      aria-checked={isTicked}
      style={styles.touchArea}
      onPress={onFlip}
    >
      <Icon
        name={isTicked ? R.assetsImagesDesignerSettleSelectedIcon : R.assetsImagesDesignerSettleUnselectIcon}
        size={20}
      />
    </Pressable>
  </View>
);

const Sheet = ({ children }: { children: ReactNode }) => (
  <View style={[styles.sheet, { paddingBottom: useSafeAreaInsets().bottom }]}>{children}</View>
);

const styles = scaledStyles(() => ({
  sheet: { width: w(375), backgroundColor: AppColors.white },
  entry: { alignItems: 'center', justifyContent: 'center', height: w(64) },
  lineAbove: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: SettleColors.line },
  band: { height: 8, backgroundColor: AppColors.greyF7 },
  option: { color: AppColors.black11, fontSize: sp(16) },
  chosen: { color: AppColors.theme },
  titleBar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', height: w(60) },
  title: { color: AppColors.grey33, fontSize: sp(16), fontWeight: FontWeightExt.medium },
  cancel: { color: AppColors.grey99 },
  confirm: { color: AppColors.theme, fontSize: sp(16), fontWeight: '600' },
  touchArea: { paddingHorizontal: w(16), paddingVertical: w(10) },
  tickRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: w(52),
    paddingLeft: w(16),
  },
}));
